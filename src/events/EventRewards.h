// How many event rewards the player can collect, for the badges.
#pragma once
#include "platform/Json.h"

class GameEvent;

namespace Game {

int CountEventRewards();                          // prizes of all events and event shops
int CountPiggyBankRewards();                      // of the piggy bank only; 0 once the player has seen it
bool HasAlliancePrizes();                         // that the player may lose by leaving the alliance
int CountEventNotifications();                    // prizes, ranking rewards, completed tasks and free spins
int CountNotificationsOf(const GameEvent &event); // the same for one event, including its stages

} // namespace Game

namespace GameManager {
extern bool hasSeenPiggyWindow;  // since the piggy bank last changed
extern DateTime eventFinishDate; // unused
} // namespace GameManager
