// The kingdoms that an event sets against the player's own, each as a button that leads there.
#pragma once
#include "events/GameEvent.h"

class RowRepeater;

QString DescribeCombatants(const GameEvent &event); // "Kingdoms at war: 12, 31, 45"
void GoToKingdom(int displayKingdomId);             // to the middle of its war zone
void FillKingdoms(RowRepeater &buttons, const GameEvent *event, std::function<void(int displayKingdomId)> choose);

// Asks the player to which of them, or which of them to see on the overview.
void OpenKingdomChoice(int eventId, bool openMiniMap);
