import QtQuick
import Client.Events

// The buttons that open the leaderboards. They share the available height.
Column {
    id: types

    property real room: 0
    readonly property real doorHeight: Math.max(112, Math.min(168, room / 4 - spacing))

    readonly property alias power: power
    readonly property alias resources: resources
    readonly property alias troops: troops
    readonly property alias monsters: monsters

    spacing: 10

    RankingTypeButton { id: power; width: types.width; height: types.doorHeight; filter: 0; picture: "header_castle" }
    RankingTypeButton { id: resources; width: types.width; height: types.doorHeight; filter: 1; picture: "header_farms" }
    RankingTypeButton { id: troops; width: types.width; height: types.doorHeight; filter: 2; picture: "header_war" }
    RankingTypeButton { id: monsters; width: types.width; height: types.doorHeight; filter: 3; picture: "header_monsters" }
}
