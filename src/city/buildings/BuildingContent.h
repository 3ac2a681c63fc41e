// What the player can do in a kind of building: a panel of its window, which one line makes known beside its class:
//
//     static const BuildingContent content(BuildingContentType::Castle, "Client/City/UIWindowCastle.qml");
//
// ui/framework/Panels.h tells the rest. CityDoors::OpenPanel opens the window with the panel in a certain state.
#pragma once
#include "city/BuildingsTypes.h"
#include "ui/framework/Panels.h"

using BuildingContent = Panel<BuildingContentType>; // what its levels give, for a building that has none
