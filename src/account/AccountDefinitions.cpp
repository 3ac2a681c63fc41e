#include "account/AccountDefinitions.h"

namespace GameManager {

std::vector<SocialLink> socialLinks;
bool googleConnectCheckedThisSession = false;

} // namespace GameManager

namespace Game {

GameManager::RateMyAppVersion RateMyAppVersion = GameManager::RateMyAppVersion::DoNotShow;
OrderedMap<int, RateMyAppDayTriggers> RateMyAppDynamicTriggers;
bool IsAppTransparencyTrackingEnabled = false;
ConnectivityPriority ConnectivityBehaviour{};
bool ForceGooglePlaySignIn = false;
int GooglePlaySignInQuestId = 0;
OrderedMap<std::uint32_t, JsonPtr> ReferralRewards;
std::uint32_t GoldRewardInvite = 0;

} // namespace Game
