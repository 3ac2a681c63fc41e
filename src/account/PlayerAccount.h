// The player beyond the game's rules: friends and their gifts, invitations, who is blocked, what was asked and
// answered.
#pragma once
#include "platform/Json.h"
#include "platform/Observable.h"

// Gold from a friend's mine; it can be collected for a day.
struct FBGoldReceived {
    QString SenderId;
    DateTime ExpireTime;
    bool IsCollected = false;
    void Read(Node json);
};

struct BlockedUser {
    int UserId = 0;
    QString UserName, AllianceAcronym;
    void Read(Node json) { Fields{json}("id", UserId)("userName", UserName)("allianceAcronym", AllianceAcronym); }
};

// What a session knows of the player beyond the game's rules. The next one begins with a new record.
struct PlayerAccount {
    std::vector<QString> m_FacebookInvites, m_FacebookInvitedTokens; // friends, and what they were invited with
    int FBGoldCollectedCount = 0;
    QString ReferralCode;     // the player's own
    JsonPtr ReferrerDetails;  // who referred the player, as sent
    bool IsKvkKillOn = false; // kills count in the event between kingdoms
    int ActiveChatBubbleId = 0;
    QString m_GPUserId; // of the device's game service; empty when not linked
    bool shouldShowRateMyApp = false, shouldShowRateMyAppGift = true;
    bool IsDay0 = false; // the first day of play
};

namespace Game {

extern PlayerAccount Account;
extern Observable<QString> FacebookUserName;

std::uint32_t GetReferalGoldForLevel(std::uint32_t level); // of the nearest level with a reward

void ResetAccount();

} // namespace Game

namespace GameManager {
extern std::vector<FBGoldReceived> fbGoldReceived;
extern Event<> UpdateFriendsGold; // some has come, or was collected
extern OrderedMap<int, BlockedUser> blockedUsers;
inline bool CheckIfUserIsBlocked(int userId) { return blockedUsers.Contains(userId); }
QString AdviserName(); // who speaks to the players of a side
} // namespace GameManager
