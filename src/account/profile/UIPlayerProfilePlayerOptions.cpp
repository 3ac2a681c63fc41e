#include "account/profile/UIPlayerProfilePlayerOptions.h"
#include "account/AccountEvents.h"
#include "account/PlayerAccount.h"
#include "account/profile/BlockedUsers.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "localization/ScriptLocalization.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/User.h"

void UIPlayerProfilePlayerOptions::Awake() {
    _openProfileButton->SetButtonActions([this] { UIWindowPlayerProfile::Open(_playerProfile.Id); });
    _sendMailButton->SetButtonActions([this] {
        GameManager::ComposeMessage({_playerProfile.Id, _playerProfile.DisplayName()});
    });
    _blockButton->SetButtonActions([this] {
        const PlayerProfile &player = _playerProfile;
        if (_isBlocked)
            GameManager::AskToUnblock(_blockButton, player.Id);
        else
            GameManager::AskToBlock(_blockButton, player.AllianceAcronym, player.Name, player.Id);
    });
}

void UIPlayerProfilePlayerOptions::OnEnable() {
    KeepFresh([this] { SetBlockedStatus(); }, GameManager::BlockUserEvent, GameManager::UnblockUserEvent);
}

void UIPlayerProfilePlayerOptions::Set(const PlayerProfile &profile, bool showProfileButton) {
    _playerProfile = profile;
    setVisible(profile.Id != Game::m_User->Id);
    _openProfileButton->setVisible(showProfileButton);
    SetBlockedStatus();
}

void UIPlayerProfilePlayerOptions::SetBlockedStatus() {
    _isBlocked = GameManager::CheckIfUserIsBlocked(_playerProfile.Id);
    _blockButton->setKind(_isBlocked ? Button::Plain : Button::Red);
    _blockButton->setText(_isBlocked ? ScriptLocalization::UnblockUser() : ScriptLocalization::BlockUser());
}

#include "moc_UIPlayerProfilePlayerOptions.cpp"
