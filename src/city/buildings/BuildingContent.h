// What the player can do in a kind of building: a panel of its window, which one line makes known beside its class:
//
//     static const BuildingContent content(BuildingContentType::Castle, "Client/City/UIWindowCastle.qml");
//
// ui/framework/Panels.h tells the rest. CityDoors::OpenPanel opens the window with the panel in a certain state.
#pragma once
#include "ui/framework/Panels.h"

enum class BuildingContentType {
    None = -1,
    Basic,
    Barracks,
    Hospital,
    Garrison,
    PrisonCamp,
    College,
    RallyPoint,
    Watchtower,
    Marketplace,
    Castle,
    GoldMine
};

using BuildingContent = Panel<BuildingContentType>; // what its levels give, for a building that has none
