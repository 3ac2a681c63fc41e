// Opens windows of the account and of players' profiles, for other subsystems.
#pragma once
#include "state/PlayerProfile.h"

struct UserMenuData {
    int AvatarId = 0, UserId = 0;
    QString UserName;
    ::PlayerSide PlayerSide = ::PlayerSide::None;
    int AllianceId = 0;
    QString AllianceAcronym, AllianceName; // the acronym without brackets
    QString AllianceStatus;                // "open", "join" or "closed"; empty if unknown
    QString TextToCopy;                    // the chat message that was tapped
    QString CountryCode = {};

    PlayerProfile Profile() const; // contains only the fields above
};

namespace AccountDoors {

// Opens the actions for another player: a menu, or "Modal - Player Profile" if profiles are enabled.
void OpenUserMenu(const UserMenuData &user);
void OpenUserMenu(int userId); // the window requests the player's data

void OpenBonuses(); // the player's own
void ChooseSide();
void ChooseCountry(bool isAllianceFlag);
void ChooseChatLanguage();
void ConnectFacebook();
void SecureAccount();

} // namespace AccountDoors
