// The views in the windows of the player's profile. Each is registered by one line next to its class:
//
//     static const ProfileContent content(PlayerProfileModal::Options, "Client/Account/UIModalGameOptions.qml");
//
// ui/framework/Panels.h has the details. The window provides the title and the back button; the view fills the sheet
// below. To open a view, from another one or anywhere in the game:
//
//     GameManager::OpenProfile(PlayerProfileModal::BlockedUsers);
//
// The menu entries that open the views are in the table of UITabContentSettings.cpp.
#pragma once
#include "ui/framework/Panels.h"

enum class PlayerProfileModal {
    Profile, // the first view
    Account,
    Options,
    About,
    PlayerAvatar,
    PlayerName,
    Faq,
    Referral,
    SocialLinks,
    RedeemCoupon,
    // Opened from the options, like "Modal - Chat Settings"
    PushNotifications,
    BlockedUsers
};
using ProfileContent = Panel<PlayerProfileModal>;

// The tabs of "Window - Player Profile", in display order. PlayerProfileSection.cpp sets which of them others see.
enum class PlayerProfileTab { PlayerProfile, Account, Rankings, LineUp, Settings };
using ProfileTabContent = Panel<PlayerProfileTab>;

namespace GameManager {
void OpenProfile(PlayerProfileModal view);
}
