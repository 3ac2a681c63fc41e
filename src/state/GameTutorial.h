// The tutorial for new players in their city. Until it is finished, other features don't interrupt the player.
#pragma once
#include "platform/Observable.h"

namespace GameTutorial {

extern Observable<bool> IsActive; // the tutorial is running; features that would distract the player wait
bool IsGameTutorialActive();      // it isn't finished yet, whether or not it has started

// The player has defeated the first monster. Without subscribers: the tutorial checks the map itself.
inline Event<> MonsterAttackStepDone;

} // namespace GameTutorial
