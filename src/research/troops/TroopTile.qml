import QtQuick
import Client.Research
import Client.Ui

UIBarracksTroopItem {
    id: tile

    implicitWidth: 88
    implicitHeight: 112
    frame: "card"

    SpriteImage {
        x: (tile.width - width) / 2
        y: 6
        width: Math.min(tile.width - 12, tile.height - 42)
        height: width
        sprite: tile.icon
        gray: tile.isLocked
        opacity: gray ? 0.6 : 1
    }
    Frame {
        x: tile.width - width - 5
        y: tile.height - 54
        width: amount.implicitWidth + 12
        height: 20
        visible: !tile.isLocked || tile.count !== "0"
        frame: "count"

        Label {
            id: amount
            anchors.centerIn: parent
            text: tile.count
            tone: Label.Light
            font.pixelSize: 14
        }
    }
    SpriteImage {
        x: tile.width - 28
        y: 4
        width: 24
        height: 24
        visible: tile.isLocked
        sprite: "locked_building_indicator"
    }
    SpriteImage {
        x: 4
        y: 4
        width: 24
        height: 24
        visible: tile.canRise
        sprite: "upgrade_arrow"
    }
    Caption {
        x: 4
        y: tile.height - 34
        width: tile.width - 8
        height: 30
        text: tile.text
        tone: Label.Ink
        font.pixelSize: 13
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        lineHeight: 0.9
        wrapMode: Text.WordWrap
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
