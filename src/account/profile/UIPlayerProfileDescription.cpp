#include "account/profile/UIPlayerProfileDescription.h"
#include "account/AccountRequests.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "localization/ScriptLocalization.h"
#include "messaging/PlayersWords.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/notices/Ask.h"

using enum UIPlayerProfileDescription::InputFieldState;

static Routine<Response> IChangeDescription(QString description) {
    const Response response = co_await RequestManager::ChangePublicProfileDescription(description);
    if (response.IsOk()) Game::m_User->PlayerProfile.Description = description;
    co_return response;
}

void UIPlayerProfileDescription::Awake() {
    _editButton->SetButtonActions([this] {
        SetInputFieldState(Edit);
        _inputField->forceActiveFocus();
    });
    _saveButton->SetButtonActions([this] { SaveDescription(); });
}

void UIPlayerProfileDescription::Set() {
    SetInputFieldState(Idle);
    _editButton->setVisible(!UIWindowPlayerProfile::IsGuest);
}

void UIPlayerProfileDescription::SetInputFieldState(InputFieldState state) {
    const PlayerProfile *profile = UIWindowPlayerProfile::Shown();
    const QString words = profile ? PlayersWords::WithoutCodes(profile->Description) : QString();
    _idle->setVisible(state == Idle);
    _edit->setVisible(state == Edit);
    _inputField->setText(words);
    // The invitation to write is for the player, not for those who look at somebody else.
    _description->setText(!words.isEmpty()                 ? words
                          : UIWindowPlayerProfile::IsGuest ? QStringLiteral("-")
                                                           : ScriptLocalization::UserNoDescriptionPlaceholder());
    _description->setTone(words.isEmpty() ? Label::SoftInk : Label::Ink);
}

void UIPlayerProfileDescription::SaveDescription() {
    const QString typed = _inputField->text().trimmed(), words = PlayersWords::WithoutCodes(typed).trimmed();
    if (words == PlayersWords::WithoutCodes(Game::m_User->PlayerProfile.Description)) return SetInputFieldState(Idle);
    if (words.isEmpty() && !typed.isEmpty()) return; // codes without a word
    Ask(this, _saveButton, IChangeDescription(words), [this](Node) { SetInputFieldState(Idle); });
}

#include "moc_UIPlayerProfileDescription.cpp"
