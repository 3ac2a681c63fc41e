// The first steps of a new player in the own city. Until they are done, other features hold back what would disturb.
#pragma once
#include "platform/Observable.h"

namespace GameTutorial {

extern Observable<bool> IsActive; // leads the player right now: what the player could wander off to waits
bool IsGameTutorialActive();      // still to be done, whether or not it has begun

// The first monster that a player attacks has fallen.
extern Event<> MonsterAttackStepDone;

} // namespace GameTutorial
