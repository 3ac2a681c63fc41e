// Where the buttons of an event lead: to its details or to its own window, to who leads, to how it works.
#pragma once
#include "events/GameEvent.h"

class Item;
class QQuickItem;

namespace EventDoors {

void Open(int eventId);          // as a tap on its card does
bool IsTaken(const Item &token); // by a shop or an event that runs
void OpenFor(const Item &token);
bool HasRankings(const GameEvent &event);
void OpenRankings(int eventId);
bool HasInformation(const GameEvent &event);
void ShowInformation(int eventId, const QQuickItem &pressed);

} // namespace EventDoors
