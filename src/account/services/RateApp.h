// Asks the player for a rating, if the servers allow it: after a castle upgrade, or from the profile's menu. The
// configuration sets the kind of prompt, and whether it offers a gift.
#pragma once
#include "account/AccountDefinitions.h"

namespace GameManager {

enum class RateMyAppTrigger { MoreMenu, CastleLevel, ReadFirstMonsterLevel, ReadFirstEventPrize };
inline constexpr char rateMyAppRewardKey[] = "playerCanCollectRateAppReward"; // a promised gift, not claimed yet

extern bool RateMyAppActive; // a prompt is waiting or shown

void ShowRateMyApp(RateMyAppTrigger trigger, int level);
RateMyAppVersion GetRateMyAppVersion(RateMyAppTrigger trigger, int level);
void RateMyAppAfterQuest(int questId); // asks after quests for castle levels
void TryShowRateMyAppForce();          // called at the start; shows the promised gift

} // namespace GameManager
