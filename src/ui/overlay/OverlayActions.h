// What all parts of the overlay share: its clock, and what their buttons do.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

namespace Overlay {

extern Event<> everySecond; // while the overlay is shown; one beat for all, so that the screen is drawn once

void LogMetric(const QString &name, json::object parameters = {}); // adds whether the player is in the city
void OpenBuilding(int buildingType, const QString &missingTitle, const QString &missingText);

} // namespace Overlay
