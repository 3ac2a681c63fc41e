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
    _openProfileButton->SetButtonActions([this] { UIWindowPlayerProfile::Open(playerProfile_.Id); });
    _sendMailButton->SetButtonActions([this] {
        GameManager::ComposeMessage({playerProfile_.Id, playerProfile_.DisplayName()});
    });
    _blockButton->SetButtonActions([this] {
        const PlayerProfile &player = playerProfile_;
        if (isBlocked_)
            GameManager::AskToUnblock(_blockButton, player.Id);
        else
            GameManager::AskToBlock(_blockButton, player.AllianceAcronym, player.Name, player.Id);
    });
}

void UIPlayerProfilePlayerOptions::OnEnable() {
    KeepFresh([this] { SetBlockedStatus(); }, GameManager::BlockUserEvent, GameManager::UnblockUserEvent);
}

void UIPlayerProfilePlayerOptions::Set(const PlayerProfile &profile, bool showProfileButton) {
    playerProfile_ = profile;
    setVisible(profile.Id != Game::m_User->Id);
    _openProfileButton->setVisible(showProfileButton);
    SetBlockedStatus();
}

void UIPlayerProfilePlayerOptions::SetBlockedStatus() {
    isBlocked_ = GameManager::CheckIfUserIsBlocked(playerProfile_.Id);
    _blockButton->setKind(isBlocked_ ? Button::Plain : Button::Red);
    _blockButton->setText(isBlocked_ ? ScriptLocalization::UnblockUser() : ScriptLocalization::BlockUser());
}

#include "moc_UIPlayerProfilePlayerOptions.cpp"
