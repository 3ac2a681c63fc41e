import QtQuick
import Client.Items
import Client.Ui

ItemTileControl {
    id: tile

    implicitWidth: 80
    implicitHeight: text === "" ? 80 : 100

    SpriteImage {
        x: (tile.width - width) / 2
        y: 8
        width: Math.min(tile.width, tile.height - (name.visible ? 20 : 0)) - 20
        height: width
        sprite: tile.icon
        gray: tile.dimmed
    }
    Frame {
        x: tile.width - width - 5
        y: tile.height - height - (name.visible ? 25 : 5)
        width: count.implicitWidth + 12
        height: 20
        visible: tile.amount !== ""
        frame: "count"

        Label {
            id: count
            anchors.centerIn: parent
            text: tile.amount
            tone: Label.Light
            font.pixelSize: 14
        }
    }
    Caption {
        id: name
        x: 6
        y: tile.height - 24
        width: tile.width - 12
        visible: text !== ""
        text: tile.text
        tone: Label.Light
        edged: true
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
    }
    SpriteImage {
        x: tile.width - width + 4
        y: -4
        width: 28
        height: 28
        visible: tile.chosen
        sprite: "check_dropshadow"
    }
}
