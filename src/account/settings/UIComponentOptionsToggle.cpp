#include "account/settings/UIComponentOptionsToggle.h"

void UIComponentOptionsToggle::Awake() {
    _toggle->SetButtonActions([this] {
        if (changed_) changed_(IsOn());
    });
}

void UIComponentOptionsToggle::Set(const QString &title, bool isOn, std::function<void(bool)> changed) {
    _title->setText(title);
    _toggle->setIsOn(isOn);
    changed_ = std::move(changed);
}

#include "moc_UIComponentOptionsToggle.cpp"
