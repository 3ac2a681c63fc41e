pragma ComponentBehavior: Bound
import QtQuick
import Client.Ava
import Client.Ui

UIAvAEventTabContent {
    id: tab

    _availabilitySelector: availability
    _buildings: buildings
    _registerButton: register
    _battleFieldButton: battlefield

    ScrollArea {
        id: area
        width: tab.width
        height: tab.height - (buttons.count > 0 ? buttons.height + 8 : 0)

        AvailabilityPicker {
            id: availability
            width: area.width
        }
        RowRepeater {
            id: buildings
            BattleBuildingCard {
                width: area.width
            }
        }
    }
    Row {
        id: buttons
        readonly property int count: (register.visible ? 1 : 0) + (battlefield.visible ? 1 : 0)
        y: tab.height - height
        width: tab.width
        height: 52
        spacing: 8

        Button {
            id: register
            width: (buttons.width + 8) / Math.max(1, buttons.count) - 8
            height: buttons.height
        }
        Button {
            id: battlefield
            width: register.width
            height: buttons.height
        }
    }
}
