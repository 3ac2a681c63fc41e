#include "account/AccountDefinitions.h"
#include "city/City.h"

namespace GameManager {

std::vector<SocialLink> socialLinks;
::EventTheme EventTheme = ::EventTheme::Generic;
bool googleConnectCheckedThisSession = false;

std::int64_t SocialLinksToCollect() {
    if (Game::GetBuildingLevel(BuildingsTypes::CASTLE) < 5) return 0;
    return std::ranges::count(socialLinks, false, &SocialLink::IsCollected);
}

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
