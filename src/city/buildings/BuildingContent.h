// The panel that a building type has in its window. One line beside the panel's class registers it:
//
//     static const BuildingContent content(BuildingContentType::Castle, "Client/City/UIWindowCastle.qml");
//
// See ui/framework/Panels.h for the rest. CityDoors::OpenPanel opens the window and sets up the panel.
#pragma once
#include "city/BuildingsTypes.h"
#include "ui/framework/Panels.h"

using BuildingContent = Panel<BuildingContentType>; // without one, a table of the levels is shown
