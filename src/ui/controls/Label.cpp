#include "ui/controls/Label.h"
#include "ui/theme/Theme.h"

Label::Label(QQuickItem *parent) : QQuickText(parent) {
    setTextFormat(PlainText);
    setFont(Theme::TextFont());
    setColor(Theme::ink);
}

void Label::setTone(Tone tone) {
    static const QColor colours[] = {Theme::ink,     Theme::softInk,    Theme::ready,
                                     Theme::missing, Theme::light,      Theme::softLight,
                                     Theme::gold,    Theme::lightReady, Theme::lightMissing};
    setColor(colours[tone]);
    if (tone == _tone) return;
    _tone = tone;
    emit toneChanged();
}

void Label::setEdged(bool edged) {
    if (edged == this->edged()) return;
    setStyle(edged ? Outline : Normal);
    setStyleColor(Theme::edge);
    emit edgedChanged();
}

void Label::setMarkup(bool markup) {
    if (markup == this->markup()) return;
    setTextFormat(markup ? StyledText : PlainText);
    emit markupChanged();
}

#include "moc_Label.cpp"
