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
    ScreenManager::Instance()->OpenScreen<UIModalUserMenu>("Modal - User Menu",
                                                           [user](UIModalUserMenu &menu) { menu.Set(user); });
}

void AccountDoors::OpenUserMenu(int userId) {
    if (RemoteConfigManager::PlayerProfileEnabled) return UIModalPlayerProfile::Open(userId);
    ScreenManager::Instance()->OpenScreen<UIModalUserMenu>("Modal - User Menu",
                                                           [userId](UIModalUserMenu &menu) { menu.Ask(userId); });
}

void UIModalUserMenu::Awake() {
    _avatarButton->SetButtonActions([this] { UIWindowPlayerProfile::Open(user_.UserId); });
    _openAllianceProfile->SetButtonActions([this] { GameManager::OpenAllianceProfile(user_.AllianceId); });
    _invite->SetButtonActions([this] {
        GameManager::AllianceMemberActions("invite", user_.UserId, [self = QPointer(this), own = OpenScreens()] {
            if (self) own.Close(*self);
        });
    });
    _sendMail->SetButtonActions([this] { GameManager::ComposeMessage({user_.UserId, user_.Profile().DisplayName()}); });
    _copy->SetButtonActions([this] { StringExtensions::CopyToClipboard(user_.TextToCopy); });
    _blockButton->SetButtonActions(
        [this] { GameManager::AskToBlock(_blockButton, user_.AllianceAcronym, user_.UserName, user_.UserId); });
    _unblockButton->SetButtonActions([this] { GameManager::AskToUnblock(_unblockButton, user_.UserId); });
}

void UIModalUserMenu::OnEnable() {
    KeepFresh([this] { ShowActions(); }, GameManager::BlockUserEvent, GameManager::UnblockUserEvent,
              GameManager::OnRefreshUser);
}

void UIModalUserMenu::Ask(int userId) {
    UserMenuData unknown;
    unknown.UserId = userId;
    Set(unknown);
    _openAllianceProfile->setVisible(true); // most players have an alliance, and then the window doesn't grow
    _note->SetEmpty(true);
    _note->Ask([userId] { return RequestManager::GetPublicProfile(userId); },
               [this](Node reply) {
                   PlayerProfile profile;
                   profile.Read(reply);
                   Set({.AvatarId = static_cast<int>(profile.Avatar),
                        .UserId = profile.Id,
                        .UserName = profile.Name,
                        .PlayerSide = profile.PlayerSide,
                        .AllianceId = profile.AllianceId,
                        .AllianceAcronym = profile.AllianceAcronym,
                        .AllianceName = profile.AllianceName,
                        .AllianceStatus = {},
                        .TextToCopy = {},
                        .CountryCode = profile.PlayerCountryCode});
                   return true;
               });
}

void UIModalUserMenu::Set(const UserMenuData &user) {
    _note->Forget();
    _note->SetEmpty(false);
    user_ = user;
    WaitTogether(QString("membership of player %1").arg(user.UserId), {_invite});
    _avatar->setSprite(User::AvatarSprite(user.PlayerSide, std::max(1, user.AvatarId)));
    _name->setText(user.Profile().DisplayName());
    _avatarButton->setEnabled(RemoteConfigManager::PlayerProfileEnabled);
    const bool isInAlliance = !user.AllianceAcronym.isEmpty();
    _openAllianceProfile->setVisible(isInAlliance);
    _openAllianceProfile->setText(Texts::Alliance() + ": " + user.Profile().AllianceDisplayName());
    ShowActions();
}

void UIModalUserMenu::ShowActions() {
    const bool isBlocked = GameManager::CheckIfUserIsBlocked(user_.UserId), isSelf = user_.UserId == Game::m_User->Id;
    _invite->setVisible(!user_.UserName.isEmpty()
                        && GameManager::CanInvite(user_.UserId, !user_.AllianceAcronym.isEmpty()));
    _sendMail->setVisible(!isSelf);
    _textToCopy->setText(isBlocked ? QString() : user_.TextToCopy);
    _blockButton->setVisible(!isBlocked && !isSelf);
    _unblockButton->setVisible(isBlocked && !isSelf);
}

#include "moc_UIModalUserMenu.cpp"
