// Short tutorials for training and research, shown when the player can first use them, if the servers have selected the
// player. Three quick taps outside the target close one.
#pragma once

namespace UIOnboarding {

void Watch(); // call at the end of loading; then each starts once it is due and no window is open

void CloseOnboarding();    // the running one
bool IsOnboardCompleted(); // one of them, or the main tutorial; unused

// Slightly more than the first troops or the first research cost.
bool HasResourcesTrain();
bool HasResourcesResearch();

} // namespace UIOnboarding

namespace GameManager {
extern bool isOnboardingTrainAvailable, isOnboardingResearchAvailable; // set by the servers
} // namespace GameManager
