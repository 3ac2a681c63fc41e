// Some city quests are also achievements in the device's game service.
#pragma once

namespace GameManager {

void UnlockQuestAchievement(int questId); // most quests have none
void CheckCompletedAchievments();         // unlocks those earned on another device or before signing in

} // namespace GameManager
