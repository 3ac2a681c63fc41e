// Asks the player for a rating, when the servers allow it: after the castle has grown, or from the profile's menu. How
// it asks, and whether a gift is in it, is a matter of the configuration.
#pragma once
#include "account/AccountDefinitions.h"

namespace GameManager {

enum class RateMyAppTrigger { MoreMenu, CastleLevel, ReadFirstMonsterLevel, ReadFirstEventPrize };
inline constexpr char rateMyAppRewardKey[] = "playerCanCollectRateAppReward"; // promised, and not yet thanked for

extern bool RateMyAppActive; // a prompt is on its way or shown

void ShowRateMyApp(RateMyAppTrigger trigger, int level);
RateMyAppVersion GetRateMyAppVersion(RateMyAppTrigger trigger, int level);
void RateMyAppAfterQuest(int questId); // some quests are castle levels
void TryShowRateMyAppForce();          // at the start: thanks for a rating

} // namespace GameManager
