#include "ui/notices/UIWindowGeneralPopup.h"
#include "localization/ScriptLocalization.h"
#include "ui/controls/Taps.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("General Popup", "Client/Ui/UIWindowGeneralPopup.qml");

void UIWindowGeneralPopup::Awake() {
    const auto ok = [this] { OnOk(); };
    okButton->SetButtonActions(ok, ok);
    cancelButton->SetButtonActions([this] { Answer(cancelAction_); });
}

void UIWindowGeneralPopup::OnOk() { Answer(okAction_); }

// The pop-up takes a moment to close: a second tap until then must not buy twice.
void UIWindowGeneralPopup::Answer(const Action &action) {
    const Action chosen = action;
    okAction_ = cancelAction_ = nullptr;
    premiseEnds_.End();
    if (chosen) chosen();
    CloseModal();
}

void UIWindowGeneralPopup::DependOn(const Premise &premise) {
    okAction_ = premise.Guard(std::move(okAction_));
    premiseEnds_ = premise.Watch([this] { Answer({}); });
}

void UIWindowGeneralPopup::CloseModal() { Close(); }

UIWindowGeneralPopup *UIWindowGeneralPopup::SetValues(Action okAction, Action cancelAction, const QString &headerText,
                                                      const QString &contentText, const QString &okButtonText,
                                                      const QString &cancelButtonText) {
    okAction_ = Taps::Continued(std::move(okAction));
    cancelAction_ = Taps::Continued(std::move(cancelAction));
    cancelButton->setVisible(cancelAction_ != nullptr);
    cancelSelection = cancelAction_ ? cancelButton : okButton;
    header->setText(headerText);
    content->setText(contentText);
    okButton->setText(okButtonText.isEmpty() ? ScriptLocalization::Ok() : okButtonText);
    cancelButton->setText(cancelButtonText.isEmpty() ? ScriptLocalization::Cancel() : cancelButtonText);
    return this;
}

UIWindowGeneralPopup *UIWindowGeneralPopup::Confirm(const QString &title, const QString &question, Action proceed,
                                                    const Premise &premise, const QString &okText,
                                                    const QString &cancelText) {
    auto *popup = ShowGeneralWithCustomButtons(
        std::move(proceed), [] {}, title, question, okText, cancelText);
    popup->DependOn(premise);
    // What a red button destroys or gives up is confirmed by another one.
    if (Taps::handled && Taps::handled->kind() == Button::Red) popup->okButton->setKind(Button::Red);
    return popup;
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

static Routine<> IShowGeneralModal(QString title, QString description) {
    co_await NextFrame();
    UIWindowGeneralPopup::ShowGeneral({}, {}, title, description);
}

void GameManager::ShowGeneralModal(const QString &title, const QString &description) {
    StartRoutine(IShowGeneralModal(title, description));
}

#include "moc_UIWindowGeneralPopup.cpp"
