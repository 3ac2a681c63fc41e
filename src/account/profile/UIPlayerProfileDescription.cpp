#include "account/profile/UIPlayerProfileDescription.h"
#include "account/AccountRequests.h"
#include "localization/ScriptLocalization.h"
#include "messaging/PlayerTexts.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/controls/ScrollList.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"

using enum UIPlayerProfileDescription::InputFieldState;

static Routine<Response> IChangeDescription(QString description) {
    const Response response = co_await RequestManager::ChangePublicProfileDescription(description);
    if (response.IsOk()) Game::m_User->Description = description;
    co_return response;
}

void UIPlayerProfileDescription::Awake() {
    _editButton->SetButtonActions([this] {
        SetInputFieldState(Edit);
        typed_.Edit(*_inputField, words_);
        StartRoutine([](UIPlayerProfileDescription &panel) -> Routine<> {
            co_await NextFrame(); // until the field has its place
            KeepInView(*panel._edit);
            panel._inputField->forceActiveFocus();
        }(*this));
    });
    _saveButton->SetButtonActions([this] { SaveDescription(); });
}

void UIPlayerProfileDescription::Set(const QString &description, bool isOwn) {
    words_ = PlayerTexts::WithoutCodes(description);
    isOwn_ = isOwn;
    _editButton->setVisible(isOwn);
    SetInputFieldState(Idle);
}

void UIPlayerProfileDescription::SetInputFieldState(InputFieldState state) {
    _idle->setVisible(state == Idle);
    _edit->setVisible(state == Edit);
    // Only the player's own profile invites to write a description.
    _description->setText(!words_.isEmpty() ? words_
                          : isOwn_          ? ScriptLocalization::UserNoDescriptionPlaceholder()
                                            : QStringLiteral("-"));
    _description->setTone(words_.isEmpty() ? Label::SoftInk : Label::Ink);
}

void UIPlayerProfileDescription::SaveDescription() {
    const QString typed = _inputField->text().trimmed(), words = PlayerTexts::ToSend(typed);
    if (words == words_) return SetInputFieldState(Idle);
    if (words.isEmpty() && !typed.isEmpty()) // only formatting codes, no text
        return UINotification::ShowFailure(ScriptLocalization::Error(), ScriptLocalization::FieldsEmpty());
    Ask(this, _saveButton, IChangeDescription(words), [this, words](Node) { Set(words, true); });
}

#include "moc_UIPlayerProfileDescription.cpp"
