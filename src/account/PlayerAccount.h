// Account data outside the game's rules: friends and their gifts, referrals, blocked players, rating prompts.
#pragma once
#include "platform/Json.h"
#include "platform/Observable.h"

// A gift of gold from a friend, which can be collected for a day.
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

// Account data of the current session. Each session starts with a new record.
struct PlayerAccount {
    std::vector<QString> m_FacebookInvites, m_FacebookInvitedTokens; // invited friends, and their tokens
    std::vector<FBGoldReceived> fbGoldReceived;
    int FBGoldCollectedCount = 0;
    OrderedMap<int, BlockedUser> blockedUsers;
    QString ReferralCode;     // the player's own
    JsonPtr ReferrerDetails;  // who referred the player, as sent by the servers
    bool IsKvkKillOn = false; // kills count in the event between kingdoms
    int ActiveChatBubbleId = 0;
    QString m_GPUserId; // id at the device's game service; empty if not linked
    bool shouldShowRateMyApp = false, shouldShowRateMyAppGift = true;
    bool IsDay0 = false; // true on the player's first day
};

namespace Game {

extern PlayerAccount Account;
extern Observable<QString> FacebookUserName;

std::uint32_t GetReferalGoldForLevel(std::uint32_t level); // the reward of the nearest level that has one

void ResetAccount();

} // namespace Game

namespace GameManager {
inline Event<> UpdateFriendsGold; // a gift has arrived or was collected
inline bool CheckIfUserIsBlocked(int userId) { return Game::Account.blockedUsers.Contains(userId); }
QString AdviserName(); // the adviser of the player's side
} // namespace GameManager
