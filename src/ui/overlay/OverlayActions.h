// What all parts of the overlay share: its clock, and what their buttons do.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"
#include "platform/Routine.h"

class Button;
class QQuickItem;

namespace Overlay {

extern Event<> everySecond; // while the overlay is shown; one beat for all, so that the screen is drawn once

void LogMetric(const QString &name, json::object parameters = {}); // adds whether the player is in the city

// The button shows that the screen is on its way.
void OpenScreen(Button *door, const QString &name);
void OpenStore(Button *door);
// When there is none of its kind the player is told so, or is shown where it could stand.
void OpenBuilding(int buildingType, const QString &missingTitle = {}, const QString &missingText = {});

// For the small plates: 02:10:45, from a day on 03d:10h.
QString TimeOnPlate(double seconds);

// One stir that draws the eye. Wherever it ends, the item is as it was. To be stopped before the item goes.
Routine<> Wiggle(QQuickItem *item);

} // namespace Overlay
