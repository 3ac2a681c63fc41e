#include "account/profile/UIWindowUserProfile.h"
#include "core/RemoteConfigManager.h"
#include "localization/ScriptLocalization.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("User Profile", "Client/Account/UIWindowUserProfile.qml");

namespace Texts = ScriptLocalization;
using enum PlayerProfileModal;

QString UIWindowUserProfile::TitleOf(int kind) const {
    switch (static_cast<PlayerProfileModal>(kind)) {
    case Account:
        return Texts::ProfileAccount();
    case Options:
        return Texts::GameOptionsMenu();
    case About:
        return Texts::ProfileAbout();
    case PlayerAvatar:
        return Texts::ProfileAvatar();
    case PlayerName:
        return Texts::playerRenameItemName();
    case Faq:
        return Texts::ScreenSupportTitle();
    case Referral:
        return Texts::InviteFriends();
    case SocialLinks:
        return Texts::ProfileSocialLinks();
    case RedeemCoupon:
        return Texts::RedeemCode();
    case PushNotifications:
        return Texts::PushNotifications();
    case BlockedUsers:
        return Texts::BlockedUsers();
    case Profile:
        break;
    }
    return Texts::UserProfile();
}

// An open window only changes its view, so that the back button returns to the last one.
void GameManager::OpenProfile(PlayerProfileModal view) {
    ScreenManager &screens = *ScreenManager::Instance();
    auto *open = dynamic_cast<UIWindowUserProfile *>(screens.Current);
    const bool staysOpen = std::ranges::count(screens.Breadcrumbs(), open) > 0; // links close all windows first
    if (staysOpen && open->IsOwn()) return open->SetWindowContentType(view);
    screens.OpenScreen<UIWindowUserProfile>(RemoteConfigManager::PlayerProfileEnabled ? "Window - Player Profile"
                                                                                      : "User Profile",
                                            [view](UIWindowUserProfile &window) { window.SetWindowContentType(view); });
}

QString UIWindowUserProfile::FileOf(int kind) const {
    return ProfileContent::FileOf(static_cast<PlayerProfileModal>(kind));
}

#include "moc_UIWindowUserProfile.cpp"
