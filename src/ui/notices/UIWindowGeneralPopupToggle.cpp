#include "ui/notices/UIWindowGeneralPopupToggle.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "ui/framework/ScreenManager.h"
#include "ui/theme/Theme.h"

static const ScreenAsset asset("General Popup Toggle", "Client/Ui/UIWindowGeneralPopupToggle.qml");

void UIWindowGeneralPopupToggle::Awake() {
    UIWindowGeneralPopup::Awake();
    connect(_toggle, &Toggle::isOnChanged, this, &UIWindowGeneralPopupToggle::OnToggle);
}

void UIWindowGeneralPopupToggle::ConfirmUnlessDisabled(const QString &title, const QString &question, Action proceed,
                                                       const QString &playerPrefsKey, const Premise &premise) {
    if (Preferences::Plain().GetInt(playerPrefsKey) != 0) return premise.Guard(std::move(proceed))();
    ShowGeneralToggle(
        std::move(proceed), [] {}, title, question, playerPrefsKey)
        ->DependOn(premise);
}

UIWindowGeneralPopupToggle *
UIWindowGeneralPopupToggle::ShowGeneralToggle(Action okAction, Action cancelAction, const QString &headerText,
                                              const QString &contentText, const QString &playerPrefsKey,
                                              const QString &toggleTextKey, bool isToggleRequired) {
    auto *popup = ScreenManager::Instance()->ShowPopup<UIWindowGeneralPopupToggle>("General Popup Toggle");
    popup->SetValues(std::move(okAction), std::move(cancelAction), headerText, contentText);
    popup->playerPrefsKey_ = playerPrefsKey;
    popup->_toggleText->setText(toggleTextKey.isEmpty() ? ScriptLocalization::DisablePopup()
                                                        : Localization::Text(toggleTextKey));
    popup->isToggleRequired_ = isToggleRequired;
    popup->OnToggle();
    return popup;
}

UIWindowGeneralPopupToggle *
UIWindowGeneralPopupToggle::ShowInverseGeneralToggle(Action okAction, Action cancelAction, const QString &headerText,
                                                     const QString &contentText, const QString &playerPrefsKey,
                                                     const QString &toggleTextKey, bool isToggleRequired) {
    auto *popup = ShowGeneralToggle(std::move(okAction), std::move(cancelAction), headerText, contentText,
                                    playerPrefsKey, toggleTextKey, isToggleRequired);
    popup->isInverse_ = true;
    emit popup->isInverseChanged();
    return popup;
}

void UIWindowGeneralPopupToggle::OnToggle() {
    okButton->setDimmed(isToggleRequired_ && !_toggle->isOn());
    if (!_toggle->isOn()) return;
    warning_.StopAll();
    _toggleText->setColor(Theme::ink);
}

void UIWindowGeneralPopupToggle::OnOk() {
    if (okButton->dimmed()) {
        warning_.StopAll();
        warning_.Start(IWarn());
        return;
    }
    if (!playerPrefsKey_.isEmpty() && _toggle->isOn() && Preferences::Plain().GetInt(playerPrefsKey_) == 0) {
        Preferences::Plain().Set(playerPrefsKey_, 1);
        Preferences::Plain().Save();
    }
    Answer(okAction_);
}

// The text beside the box blinks and stays red until the box is ticked.
Routine<> UIWindowGeneralPopupToggle::IWarn() {
    for (const QColor &color : {Theme::missing, Theme::ink, Theme::missing}) {
        _toggleText->setColor(color);
        co_await Seconds(0.2);
    }
}

#include "moc_UIWindowGeneralPopupToggle.cpp"
