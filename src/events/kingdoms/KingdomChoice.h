// The opponents of the player's kingdom in an event, each as a button that leads there.
#pragma once
#include "events/GameEvent.h"

class RowRepeater;

QString DescribeCombatants(const GameEvent &event); // "Kingdoms at war: 12, 31, 45"
void GoToKingdom(int displayKingdomId);             // to the middle of its war zone
void FillKingdoms(RowRepeater &buttons, const GameEvent *event, std::function<void(int displayKingdomId)> choose);

// Asks the player which of them to go to, or which to see on the mini map.
void OpenKingdomChoice(int eventId, bool openMiniMap);
