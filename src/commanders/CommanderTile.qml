pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

CommanderTileControl {
    id: tile

    // With the name below the portrait.
    property bool named: false
    readonly property real portrait: tile.height - (named ? 20 : 0)

    implicitWidth: 80
    implicitHeight: named ? 108 : 88

    SpriteImage {
        id: picture
        x: 5
        y: 5
        width: tile.width - 10
        height: tile.portrait - 12
        fit: SpriteImage.Cover
        clip: true
        sprite: tile.icon
        gray: tile.locked || tile.dimmed
        opacity: tile.locked ? 0.75 : 1
    }
    SpriteImage {
        x: 5
        y: 5
        width: Math.min(24, tile.width / 4)
        height: width
        visible: sprite !== ""
        sprite: tile.specialization
        gray: tile.locked || tile.dimmed
    }
    SpriteImage {
        x: (tile.width - width) / 2
        y: (tile.portrait - height) / 2 - 6
        width: 28
        height: 28
        visible: tile.locked
        sprite: "locked_building_indicator"
    }
    Row {
        x: 5
        y: tile.portrait - height - 7
        spacing: -3

        Repeater {
            model: tile.stars

            SpriteImage {
                width: Math.min(16, (tile.width - 40) / tile.stars + 3)
                height: width
                sprite: "star"
            }
        }
    }
    Frame {
        x: tile.locked ? (tile.width - width) / 2 : tile.width - width - 5
        y: tile.portrait - height - 6
        width: Math.min(count.implicitWidth + 12, tile.width - 6)
        height: 20
        visible: count.text !== ""
        frame: "count"

        Label {
            id: count
            anchors.centerIn: parent
            width: parent.width - 8
            text: tile.locked ? tile.parts : tile.level > 0 ? tile.level : ""
            tone: !tile.locked ? Label.Light : tile.hasParts ? Label.LightReady : Label.LightMissing
            font.pixelSize: 14
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 9
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Caption {
        x: 4
        y: tile.height - 24
        width: tile.width - 8
        visible: tile.named
        text: tile.text
        tone: Label.Light
        edged: true
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 10
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
    }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 1
        visible: tile.chosen
        color: "transparent"
        border.color: Theme.lightReady
        border.width: 3
        radius: 8
    }
    Badge {
        x: tile.width - width + 4
        y: -4
        text: tile.badge
        isHint: !tile.isNew
    }
}
