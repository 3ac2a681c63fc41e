// How much the player can collect in the events, for the badges that lead there.
#pragma once
#include "platform/Json.h"

class GameEvent;

namespace Game {

int CountEventRewards();                 // the prizes of all events and event shops
int CountPiggyBankRewards();             // the piggy bank's alone; 0 once the player has looked into it
int CountEventNews();                    // beside the prizes also places in the rankings, tasks and free spins
int CountNewsOf(const GameEvent &event); // the same of one event, with its stages

} // namespace Game

namespace GameManager {
extern bool hasSeenPiggyWindow; // since there was something new in the piggy bank
extern DateTime eventFinishDate; // not in use
} // namespace GameManager
