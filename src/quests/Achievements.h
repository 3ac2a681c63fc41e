// Some city quests are achievements of the device's game service as well.
#pragma once

namespace GameManager {

void TellAchievement(int questId); // none for most
void CheckCompletedAchievments();  // of quests that were done on another device, or before the player signed in

} // namespace GameManager
