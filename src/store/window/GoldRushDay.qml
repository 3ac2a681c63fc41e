pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIComponentStoreEventRewardRow {
    id: row

    _chest: chest
    _glow: glow
    _day: day
    _description: description
    _items: items
    implicitHeight: tiles.y + Math.max(tiles.height, 50) + 14 + (description.text === "" ? 0 : description.height + 6)

    Card {
        anchors.fill: parent
        anchors.bottomMargin: 6
    }
    Rectangle {
        id: glow
        x: chest.x + 8
        y: chest.y + 4
        width: 64
        height: 64
        color: Theme.gold
        radius: 32

        SequentialAnimation on opacity {
            running: glow.visible
            loops: Animation.Infinite

            NumberAnimation {
                from: 0.3
                to: 0.9
                duration: 700
            }
            NumberAnimation {
                from: 0.9
                to: 0.3
                duration: 700
            }
        }
    }
    ButtonControl {
        id: chest
        x: 8
        y: 6
        width: 80
        height: 72
        frame: ""

        SpriteImage {
            anchors.centerIn: parent
            width: 64
            height: 64
            sprite: chest.loading ? "spinner" : chest.icon
            spinning: chest.loading
        }
    }
    Label {
        id: day
        x: 100
        y: 8
        width: row.width - x - 10
    }
    Flow {
        id: tiles
        x: 100
        y: 30
        width: row.width - x - 8
        spacing: 5

        RowRepeater {
            id: items
            ItemTile {
                width: 50
                height: 50
            }
        }
    }
    Caption {
        id: description
        x: 14
        y: tiles.y + Math.max(tiles.height, 50) + 4
        width: row.width - 28
        height: 40
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        verticalAlignment: Text.AlignVCenter
    }
}
