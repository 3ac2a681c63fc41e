#include "ui/controls/Label.h"
#include "ui/theme/Theme.h"

Label::Label(QQuickItem *parent) : QQuickText(parent) {
    setTextFormat(PlainText);
    setFont(Theme::TextFont());
    setColor(Theme::ink);
}

void Label::setMarkup(bool markup) {
    if (markup == this->markup()) return;
    setTextFormat(markup ? StyledText : PlainText);
    emit markupChanged();
}

#include "moc_Label.cpp"
