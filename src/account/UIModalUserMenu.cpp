#include "account/UIModalUserMenu.h"
#include "account/PlayerAccount.h"
#include "alliances/AllianceCommands.h"
#include "core/ChangeEvents.h"
#include "localization/ScriptLocalization.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/Clipboard.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - User Menu", "Client/Account/UIModalUserMenu.qml");

void UIModalUserMenu::Awake() {
    _openAllianceProfile->SetButtonActions([this] { GameManager::OpenAllianceProfile(user_.AllianceId); });
    _invite->SetButtonActions([this] {
        GameManager::AllianceMemberActions("invite", user_.UserId);
        Close();
    });
    _sendMail->SetButtonActions([this] { GameManager::ComposeMessage({user_.UserId, user_.Name()}); });
    _copy->SetButtonActions([this] { StringExtensions::CopyToClipboard(user_.TextToCopy); });
    _blockButton->SetButtonActions([this] { AskToBlock(); });
    _unblockButton->SetButtonActions([this] {
        UIWindowGeneralPopup::ShowGeneral([this] { Ask(this, _unblockButton, GameManager::UnblockUser(user_.UserId)); },
                                          [] {}, Texts::UnblockUserPopUpTitle(), Texts::UnblockUserPopUpMessage());
    });
}

void UIModalUserMenu::AskToBlock() {
    const auto block = [this] {
        Ask(this, _blockButton, GameManager::BlockUser(user_.UserId, user_.UserName, user_.AllianceAcronym),
            [name = user_.Name()](Node) {
                UINotification::Show(Texts::BlockedUserNotificationTitle(),
                                     Texts::BlockedUserNotificationMessage().replace("{PLAYER_NAME}", name), "banned");
            });
    };
    UIWindowGeneralPopup::ShowGeneral(
        block, [] {}, Texts::BlockUser(), Texts::BlockUserMessagePopUp().replace("{PLAYER_NAME}", user_.Name()));
}

void UIModalUserMenu::OnEnable() {
    KeepFresh([this] { ShowBlocked(); }, GameManager::BlockUserEvent, GameManager::UnblockUserEvent);
}

void UIModalUserMenu::Set(const UserMenuData &user) {
    user_ = user;
    const User &self = *Game::m_User;
    _avatar->setSprite(User::AvatarSprite(user.PlayerSide, user.PlayerSide == PlayerSide::None ? 1 : user.AvatarId));
    _name->setText(user.Name());
    const bool isInAlliance = !user.AllianceAcronym.isEmpty();
    _openAllianceProfile->setVisible(isInAlliance);
    _openAllianceProfile->setText(Texts::Alliance() + ": " + user.AllianceName);
    _invite->setVisible(self.IsInAlliance() && self.AllianceRank > 3 && !isInAlliance);
    _textToCopy->setText(user.TextToCopy);
    ShowBlocked();
}

void UIModalUserMenu::ShowBlocked() {
    const bool isBlocked = GameManager::CheckIfUserIsBlocked(user_.UserId);
    _blockButton->setVisible(!isBlocked);
    _unblockButton->setVisible(isBlocked);
}

#include "moc_UIModalUserMenu.cpp"
