#include "ui/widgets/UIComponentModalInfo.h"

void UIComponentModalInfo::Set(const QString &amount, Label::Tone tone) {
    _name->setTone(Label::SoftInk);
    _amount->setText(amount);
    _amount->setTone(tone);
    _icon->setSprite({});
}

void UIComponentModalInfo::Set(bool status, bool isNeeded) {
    _name->setTone(status || !isNeeded ? Label::SoftInk : Label::Missing);
    _amount->setText({});
    _icon->setSprite(status ? "check_dropshadow" : "x_dropshadow");
}

void UIComponentModalInfo::SetAction(std::function<void()> action) {
    _button->setVisible(static_cast<bool>(action));
    _button->SetButtonActions(std::move(action));
}

#include "moc_UIComponentModalInfo.cpp"
