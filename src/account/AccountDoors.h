// The windows of the account and of players' profiles that other subsystems lead to.
#pragma once
#include "state/PlayerProfile.h"

struct UserMenuData {
    int AvatarId = 0, UserId = 0;
    QString UserName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceId = 0;
    QString AllianceAcronym, AllianceName; // the acronym without its brackets
    QString AllianceStatus;                // empty where the list doesn't know it
    QString TextToCopy;                    // what the player has written
    QString CountryCode = {};

    PlayerProfile Profile() const; // as far as the list knows it
};

namespace AccountDoors {

// What can be done about another player: a menu, or "Modal - Player Profile" where players have profiles.
void OpenUserMenu(const UserMenuData &user);
void OpenUserMenu(int userId); // for a list that knows no more: the servers tell the rest

void OpenBonuses(); // the player's own
void ChooseSide();
void ChooseCountry(bool isAllianceFlag);
void ChooseChatLanguage();
void ConnectFacebook();
void SecureAccount();

} // namespace AccountDoors
