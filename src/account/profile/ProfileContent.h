// What fills the windows of the player's profile. One line makes a view known, beside its class:
//
//     static const ProfileContent content(PlayerProfileModal::Options, "Client/Account/UIModalGameOptions.qml");
//
// ui/framework/Panels.h tells the rest. The window has the title and the way back; the view fills the sheet below them.
// From anywhere in the game, and from one view to the next:
//
//     GameManager::OpenProfile(PlayerProfileModal::BlockedUsers);
//
// The doors that lead to the views stand in the table of UITabContentSettings.cpp.
#pragma once
#include "ui/framework/Panels.h"

enum class PlayerProfileModal {
    Profile, // what the window opens with
    Account,
    Options,
    About,
    PlayerAvatar,
    PlayerName,
    Faq,
    Referral,
    SocialLinks,
    RedeemCoupon,
    // Of the options, beside "Modal - Chat Settings"
    PushNotifications,
    BlockedUsers
};
using ProfileContent = Panel<PlayerProfileModal>;

// The leaves of "Window - Player Profile", in their order. A line of PlayerProfileSection.cpp tells which of them
// others see.
enum class PlayerProfileTab { PlayerProfile, Account, Rankings, LineUp, Settings };
using ProfileTabContent = Panel<PlayerProfileTab>;

namespace GameManager {
void OpenProfile(PlayerProfileModal view);
}
