import QtQuick
import Client.Account
import Client.Commanders
import Client.Ui

UILineUpCommander {
    id: place

    _portrait: portrait
    _empty: empty
    _rarity: rarity

    implicitWidth: 120
    implicitHeight: 170

    Frame {
        id: empty
        width: place.width
        height: 146
        frame: "panel"

        SpriteImage {
            anchors.centerIn: parent
            width: 64
            height: 64
            sprite: "commander_equipment_helmet"
        }
    }
    CommanderTile {
        id: portrait
        width: place.width
        height: 146
        named: true
    }
    Caption {
        id: rarity
        y: 148
        width: place.width
        horizontalAlignment: Text.AlignHCenter
    }
}
