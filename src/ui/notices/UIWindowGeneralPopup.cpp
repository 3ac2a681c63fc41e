#include "ui/notices/UIWindowGeneralPopup.h"
#include "core/GameManager.h"
#include "core/utils/Format.h"
#include "localization/Localization.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"
#include "ui/theme/Theme.h"

static const ScreenAsset general("General Popup", "Client/Ui/UIWindowGeneralPopup.qml");
static const ScreenAsset withTimer("General Popup Timer", "Client/Ui/UIWindowGeneralPopupTimer.qml");
static const ScreenAsset withToggle("General Popup Toggle", "Client/Ui/UIWindowGeneralPopupToggle.qml");
static const ScreenAsset inputConfirmation("Modal - Input Confirmation", "Client/Ui/UIModalTextInputConfirmation.qml");

// --- UIWindowGeneralPopup

void UIWindowGeneralPopup::Awake() {
    connect(okButton, &Button::clicked, this, &UIWindowGeneralPopup::OnOk);
    connect(cancelButton, &Button::clicked, this, [this] {
        if (cancelAction_) cancelAction_();
        CloseModal();
    });
}

void UIWindowGeneralPopup::OnOk() {
    if (okAction_) okAction_();
    CloseModal();
}

void UIWindowGeneralPopup::CloseModal() { ScreenManager::Instance()->Hide(); }

UIWindowGeneralPopup *UIWindowGeneralPopup::SetValues(Action okAction, Action cancelAction, const QString &headerText,
                                                      const QString &contentText, const QString &okButtonText,
                                                      const QString &cancelButtonText) {
    okAction_ = std::move(okAction);
    cancelAction_ = std::move(cancelAction);
    cancelButton->setVisible(cancelAction_ != nullptr);
    cancelSelection = cancelAction_ ? cancelButton : okButton;
    header->setText(headerText);
    content->setText(contentText);
    okButton->setText(okButtonText.isEmpty() ? ScriptLocalization::Ok() : okButtonText);
    cancelButton->setText(cancelButtonText.isEmpty() ? ScriptLocalization::Cancel() : cancelButtonText);
    return this;
}

UIWindowGeneralPopup *UIWindowGeneralPopup::ShowGeneral(Action okAction, Action cancelAction, const QString &headerText,
                                                        const QString &contentText) {
    return ShowGeneralWithCustomButtons(std::move(okAction), std::move(cancelAction), headerText, contentText, {}, {});
}

UIWindowGeneralPopup *UIWindowGeneralPopup::ShowGeneralWithCustomButtons(Action okAction, Action cancelAction,
                                                                         const QString &headerText,
                                                                         const QString &contentText,
                                                                         const QString &okText,
                                                                         const QString &cancelText) {
    return ScreenManager::Instance()
        ->ShowPopup<UIWindowGeneralPopup>("General Popup")
        ->SetValues(std::move(okAction), std::move(cancelAction), headerText, contentText, okText, cancelText);
}

static Routine<> IOpenModernStore() {
    co_await ScreenManager::Instance()->LoadAndShowScreen<BaseScreen>("Window - Store", false);
}

UIWindowGeneralPopup *UIWindowGeneralPopup::ShowGoToStore() {
    return ShowGeneral([] { ::StartRoutine(IOpenModernStore()); }, [] {}, ScriptLocalization::NotEnoughGold(),
                       ScriptLocalization::NotEnoughGoldGoToStoreToPurchase());
}

// --- UIWindowGeneralPopupTimer

UIWindowGeneralPopupTimer *UIWindowGeneralPopupTimer::ShowGeneralTimer(Action okAction, Action cancelAction,
                                                                       const QString &headerText,
                                                                       const QString &contentText, TimerType,
                                                                       const QString &okButtonText,
                                                                       const QString &cancelButtonText) {
    auto *popup = ScreenManager::Instance()->ShowPopup<UIWindowGeneralPopupTimer>("General Popup Timer");
    popup->SetValues(std::move(okAction), std::move(cancelAction), headerText, contentText, okButtonText,
                     cancelButtonText);
    return popup;
}

void UIWindowGeneralPopupTimer::OnEnable() {
    _timerObservable = FrameLoop::Timer(1, [this] { UpdateDayChangeRefreshTimer(); });
}

void UIWindowGeneralPopupTimer::UpdateDayChangeRefreshTimer() {
    using std::chrono::days;
    const DateTime now = FrameLoop::UtcNow() + Game::m_TimeOffset;
    const DateTime first = std::chrono::floor<days>(GameManager::currentUserLoggedInTime) + days(1);
    const double seconds = ToSeconds((now > first ? first + days(1) : first) - now) - 1;
    timer->setText(seconds > 0 ? Utils::FormatTime(seconds) : QString());
}

// --- UIWindowGeneralPopupToggle

void UIWindowGeneralPopupToggle::Awake() {
    UIWindowGeneralPopup::Awake();
    connect(_toggle, &Toggle::isOnChanged, this, &UIWindowGeneralPopupToggle::OnToggle);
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
    const bool remember = !playerPrefsKey_.isEmpty() && _toggle->isOn();
    if (okAction_) okAction_();
    if (remember && Preferences::Plain().GetInt(playerPrefsKey_) == 0) {
        Preferences::Plain().Set(playerPrefsKey_, 1);
        Preferences::Plain().Save();
    }
    CloseModal();
}

// The text beside the box blinks and stays red until the box is ticked.
Routine<> UIWindowGeneralPopupToggle::IWarn() {
    for (const QColor &color : {Theme::missing, Theme::ink, Theme::missing}) {
        _toggleText->setColor(color);
        co_await Seconds(0.2);
    }
}

// --- UIModalTextInputConfirmation

bool UIModalTextInputConfirmation::IsNameCorrect() const {
    return Game::m_User && _inputField->text() == Game::m_User->Name;
}

void UIModalTextInputConfirmation::Awake() {
    connect(_inputField, &InputField::textChanged, this, [this] { _okButton->setDimmed(!IsNameCorrect()); });
    connect(_cancelButton, &Button::clicked, this, [this] {
        if (cancelAction_)
            cancelAction_();
        else
            ScreenManager::Instance()->Hide();
    });
    connect(_okButton, &Button::clicked, this, [this] {
        if (!okAction_) return;
        if (!IsNameCorrect()) {
            UINotification::Show(ScriptLocalization::DeleteAccountFinalPopupErrorTitle(),
                                 ScriptLocalization::DeleteAccountFinalPopupErrorText(), "_empty");
            return;
        }
        okAction_();
        ScreenManager::Instance()->Hide();
    });
}

void UIModalTextInputConfirmation::OnShow() {
    _inputField->setText({});
    _okButton->setDimmed(true);
}

void UIModalTextInputConfirmation::Set(Action okAction, const QString &title, const QString &description,
                                       Action cancelAction) {
    okAction_ = std::move(okAction);
    cancelAction_ = std::move(cancelAction);
    _title->setText(title);
    _description->setText(description);
}

#include "moc_UIWindowGeneralPopup.cpp"
