pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Messaging
import Client.Ui

UIReportComponentTroops {
    id: block

    _header: header
    _troopCountLabel: count
    _powerLabel: power
    _grid: troops

    implicitWidth: 360
    implicitHeight: header.height + (troops.count > 0 ? cells.height + 10 : 0)

    ListHeader {
        id: header
        width: block.width
        room: numbers.width + 14
    }
    Row {
        id: numbers
        x: block.width - width - 14
        height: header.height - 2
        spacing: 6

        SpriteImage {
            y: 7
            width: 24
            height: 24
            sprite: "march"
        }
        Label {
            id: count
            height: parent.height
            tone: Label.Light
            edged: true
            verticalAlignment: Text.AlignVCenter
        }
        SpriteImage {
            y: 7
            width: 24
            height: 24
            visible: power.visible
            sprite: "attack_icon"
        }
        Label {
            id: power
            height: parent.height
            visible: text !== ""
            tone: Label.Light
            edged: true
            verticalAlignment: Text.AlignVCenter
        }
    }
    Flow {
        id: cells
        y: header.height + 8
        width: block.width
        spacing: 6

        RowRepeater {
            id: troops
            ItemTile {
                width: (cells.width - 4 * cells.spacing) / 5
                height: width
            }
        }
    }
}
