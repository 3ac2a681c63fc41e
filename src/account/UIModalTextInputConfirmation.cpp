#include "account/UIModalTextInputConfirmation.h"
#include "localization/ScriptLocalization.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/UINotification.h"

static const ScreenAsset asset("Modal - Input Confirmation", "Client/Account/UIModalTextInputConfirmation.qml");

bool UIModalTextInputConfirmation::IsNameCorrect() const {
    return Game::m_User && _inputField->text().trimmed() == Game::m_User->Name.trimmed();
}

void UIModalTextInputConfirmation::Awake() {
    connect(_inputField, &InputField::textChanged, this, [this] { _okButton->setDimmed(!IsNameCorrect()); });
    _cancelButton->SetButtonActions([this] {
        if (cancelAction_)
            cancelAction_();
        else
            Close();
    });
    _okButton->SetButtonActions(
        [this] {
            if (!okAction_) return;
            std::exchange(okAction_, nullptr)(); // only once, even if tapped again while the window closes
            Close();
        },
        [] {
            UINotification::ShowFailure(ScriptLocalization::DeleteAccountFinalPopupErrorTitle(),
                                        ScriptLocalization::DeleteAccountFinalPopupErrorText());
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

#include "moc_UIModalTextInputConfirmation.cpp"
