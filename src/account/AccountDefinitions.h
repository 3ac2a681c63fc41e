// Account settings from the configuration document: sign-in, rating prompts, social links, referral rewards, tracking.
#pragma once
#include "platform/Json.h"

// How an account connects to the device's game service.
enum class PlayGamesConnectionType : std::int32_t { Normal, Login, ForceConnect };

struct SocialLink {
    QString SocialKey, SocialLinkString;
    int GoldAmount = 0;
    bool IsCollected = false, CanBeCollected = false;
    bool HasReward() const { return !IsCollected && GoldAmount > 0; }
};

namespace GameManager {

enum class RateMyAppVersion : std::int32_t {
    DoNotShow,
    StoreDefault,
    StoreIntrusiveText,
    StoreIntrusiveButton,
    InAppDefault,
    InAppIntrusiveText,
    InAppIntrusiveButton,
    Dynamic
};

extern std::vector<SocialLink> socialLinks;
extern bool googleConnectCheckedThisSession; // the forced sign-in has run, or isn't needed

// Starts signing in to the device's game service.
void SocialAuthenticate(PlayGamesConnectionType connectionType, bool forceToken, bool manuallyAuthenticate);

} // namespace GameManager

// The rating prompt to show (RateMyAppVersion), by what the player has just done.
struct RateMyAppDayTriggers {
    OrderedMap<int, int> MonsterReports; // by number of reports read
    OrderedMap<int, int> Castle;         // by new castle level
    int MoreMenu = 0;
    void Read(Node json) { Fields{json}("monsters", MonsterReports)("castle", Castle)("moreMenu", MoreMenu); }
};

namespace Game {

enum class ConnectivityPriority : std::int32_t { Facebook = 1, GooglePlay = 2 };

extern GameManager::RateMyAppVersion RateMyAppVersion;
extern OrderedMap<int, RateMyAppDayTriggers> RateMyAppDynamicTriggers; // by days since the account was created
extern bool IsAppTransparencyTrackingEnabled;
extern ConnectivityPriority ConnectivityBehaviour;
extern bool ForceGooglePlaySignIn;
extern int GooglePlaySignInQuestId;

extern OrderedMap<std::uint32_t, JsonPtr> ReferralRewards; // by castle level of the invited player
extern std::uint32_t GoldRewardInvite;

} // namespace Game
