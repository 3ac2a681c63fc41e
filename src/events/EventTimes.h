// How long an event lasts, as players read it on its card and in its window.
#pragma once
#include "events/GameEvent.h"
#include "ui/widgets/Countdown.h"

bool IsForNewPlayers(const GameEvent &event); // the daily rewards of their first days
bool IsAlwaysOpen(const GameEvent &event);    // has no end, or none that concerns the player

QString DatesOf(const GameEvent &event); // "5 Mar 2024 - 8 Mar 2024"

// Counts down to the start of the event, then to its end, and then until its prizes can no longer be claimed. Shows
// "Always open" or "Finished" where there is nothing to wait for.
void ShowTimes(Countdown &label, const GameEvent &event, std::function<void()> atEnd = {},
               std::function<void(int seconds)> everySecond = {});
