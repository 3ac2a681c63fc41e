#include "ui/controls/Label.h"
#include "ui/theme/Theme.h"

Label::Label(QQuickItem *parent) : QQuickText(parent) {
    setTextFormat(PlainText);
    setFont(Theme::TextFont());
    QQuickText::setColor(Theme::ink);
}

void Label::setTone(Tone tone) {
    static const QColor colours[] = {Theme::ink,     Theme::softInk,    Theme::ready,
                                     Theme::missing, Theme::light,      Theme::softLight,
                                     Theme::gold,    Theme::lightReady, Theme::lightMissing};
    // While the label is created its properties come in any order.
    if (isComponentComplete() || !_coloured) QQuickText::setColor(colours[tone]);
    if (tone == _tone) return;
    _tone = tone;
    emit toneChanged();
}

void Label::setColor(const QColor &color) {
    _coloured = true;
    QQuickText::setColor(color);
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
