// Panels that explain a feature the first time that a player can use it: training and research, to those whom the
// servers choose. Three quick taps beside the target close one.
#pragma once

namespace UIOnboarding {

void Watch(); // for the end of loading: from now on each begins as soon as it is due and the player has nothing open

void CloseOnboarding();    // the one that the player sees
bool IsOnboardCompleted(); // one of them, or the main tutorial; not in use

// A little more than the first troops or the first research take.
bool HasResourcesTrain();
bool HasResourcesResearch();

} // namespace UIOnboarding

namespace GameManager {
extern bool isOnboardingTrainAvailable, isOnboardingResearchAvailable; // the servers chose the player for them
} // namespace GameManager
