#include "account/UIModalUserMenu.h"
#include "account/AccountDoors.h"
#include "account/AccountEvents.h"
#include "account/AccountRequests.h"
#include "account/PlayerAccount.h"
#include "account/profile/BlockedUsers.h"
#include "account/profile/UIModalPlayerProfile.h"
#include "account/profile/UIWindowPlayerProfile.h"
#include "alliances/AllianceCommands.h"
#include "core/ChangeEvents.h"
#include "core/RemoteConfigManager.h"
#include "core/utils/Text.h"
#include "localization/ScriptLocalization.h"
#include "messaging/mail/MailCommands.h"
#include "state/Game.h"
#include "state/User.h"
#include "ui/framework/OpenScreens.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Clipboard.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

static const ScreenAsset asset("Modal - User Menu", "Client/Account/UIModalUserMenu.qml");

PlayerProfile UserMenuData::Profile() const {
    PlayerProfile profile;
    profile.Id = UserId;
    profile.Name = UserName;
    profile.Avatar = static_cast<AvatarType>(AvatarId);
    profile.PlayerSide = PlayerSide;
    profile.PlayerCountryCode = CountryCode;
    profile.AllianceId = AllianceId;
    profile.AllianceAcronym = AllianceAcronym;
    profile.AllianceName = AllianceName;
    profile.AllianceStatus = AllianceStatus;
    return profile;
}

void AccountDoors::OpenUserMenu(const UserMenuData &user) {
    if (RemoteConfigManager::PlayerProfileEnabled) return UIModalPlayerProfile::Open(user.Profile());
    ScreenManager::Instance()->OpenScreen<UIModalUserMenu>(
        "Modal - User Menu", [user](UIModalUserMenu &menu) { menu.Set(user.Profile(), user.TextToCopy); });
}

void AccountDoors::OpenUserMenu(int userId) {
    if (RemoteConfigManager::PlayerProfileEnabled) return UIModalPlayerProfile::Open(userId);
    ScreenManager::Instance()->OpenScreen<UIModalUserMenu>("Modal - User Menu",
                                                           [userId](UIModalUserMenu &menu) { menu.Ask(userId); });
}

void UIModalUserMenu::Awake() {
    _avatarButton->SetButtonActions([this] { UIWindowPlayerProfile::Open(player_.Id); });
    _openAllianceProfile->SetButtonActions([this] { GameManager::OpenAllianceProfile(player_.AllianceId); });
    _invite->SetButtonActions([this] {
        GameManager::AllianceMemberActions("invite", player_.Id, [self = QPointer(this), own = OpenScreens()] {
            if (self) own.Close(*self);
        });
    });
    _sendMail->SetButtonActions([this] { GameManager::ComposeMessage({player_.Id, player_.DisplayName()}); });
    _copy->SetButtonActions([this] { StringExtensions::CopyToClipboard(textToCopy_); });
    _blockButton->SetButtonActions(
        [this] { GameManager::AskToBlock(_blockButton, player_.AllianceAcronym, player_.Name, player_.Id); });
    _unblockButton->SetButtonActions([this] { GameManager::AskToUnblock(_unblockButton, player_.Id); });
}

void UIModalUserMenu::OnEnable() {
    KeepFresh([this] { ShowActions(); }, GameManager::BlockUserEvent, GameManager::UnblockUserEvent,
              GameManager::OnRefreshUser);
}

void UIModalUserMenu::Ask(int userId) {
    PlayerProfile unknown;
    unknown.Id = userId;
    Set(unknown);
    _openAllianceProfile->setVisible(true); // most players have an alliance, and then the window doesn't grow
    _note->SetEmpty(true);
    _note->Ask([userId] { return RequestManager::GetPublicProfile(userId); },
               [this](Node reply) {
                   PlayerProfile profile;
                   profile.Read(reply);
                   Set(profile);
                   return true;
               });
}

void UIModalUserMenu::Set(const PlayerProfile &player, const QString &textToCopy) {
    _note->Forget();
    _note->SetEmpty(false);
    player_ = player;
    textToCopy_ = textToCopy;
    WaitTogether(QString("membership of player %1").arg(player.Id), {_invite});
    _avatar->setSprite(User::AvatarSprite(player.PlayerSide, static_cast<int>(player.Avatar)));
    _name->setText(player.DisplayName());
    _avatarButton->setEnabled(RemoteConfigManager::PlayerProfileEnabled);
    _openAllianceProfile->setVisible(player.AllianceId && !player.AllianceAcronym.isEmpty());
    _openAllianceProfile->setText(Texts::Alliance() + ": " + Utils::Isolated(player.AllianceDisplayName()));
    ShowActions();
}

void UIModalUserMenu::ShowActions() {
    const bool isBlocked = GameManager::CheckIfUserIsBlocked(player_.Id), isSelf = player_.Id == Game::m_User->Id;
    _invite->setVisible(GameManager::CanInvite(player_));
    _sendMail->setVisible(!isSelf);
    _textToCopy->setText(isBlocked ? QString() : textToCopy_);
    _blockButton->setVisible(!isBlocked && !isSelf);
    _unblockButton->setVisible(isBlocked && !isSelf);
}

#include "moc_UIModalUserMenu.cpp"
