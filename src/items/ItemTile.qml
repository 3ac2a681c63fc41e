import QtQuick
import Client.Items
import Client.Ui

ItemTileControl {
    id: tile

    property int nameLines: 1
    property string priceIcon // the currency, if the name is a price
    readonly property real pictureHeight: height - (name.visible ? name.height + 2 : 0)
    readonly property real countsEnd: pictureHeight + (name.visible ? -6 : 2)

    implicitWidth: 80
    implicitHeight: text === "" ? 80 : 100
    onLockTapped: shake.restart()

    SpriteImage {
        id: person
        x: (tile.width - width) / 2
        y: 5
        width: Math.min(tile.width, tile.pictureHeight) - 10
        height: width
        visible: tile.portrait !== ""
        sprite: tile.portrait
        gray: picture.gray
    }
    SpriteImage {
        id: picture
        x: person.visible ? 3 : (tile.width - width) / 2
        y: person.visible ? tile.pictureHeight - height - 4 : (tile.pictureHeight - height) / 2
        width: person.visible ? person.width * 0.45 : Math.min(tile.width, tile.pictureHeight) - 12
        height: width
        sprite: tile.icon
        gray: tile.dimmed || tile.claimed
        opacity: tile.claimed ? 0.6 : 1

        SequentialAnimation on scale { // whenever it appears
            running: tile.visible
            NumberAnimation { from: 0.9; to: 1.1; duration: 120; easing.type: Easing.OutCirc }
            NumberAnimation { to: 1; duration: 80 }
        }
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
    // Texts are at the tile's edges, so that the picture stays visible.
    Frame {
        x: 0
        y: 0
        width: Math.min(tile.width, caption.implicitWidth + 12)
        height: 20
        visible: tile.caption !== ""
        frame: "count"

        Label {
            id: caption
            x: 6
            width: parent.width - 12
            height: parent.height
            text: tile.caption
            tone: Label.Light
            font.pixelSize: 14
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            verticalAlignment: Text.AlignVCenter
        }
    }
    Frame {
        x: tile.width - width + 2
        y: tile.countsEnd - height
        z: 1 // a long amount reaches over the lock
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
        y: tile.height - height - 6
        width: tile.width - 12
        height: 4 + 14 * tile.nameLines
        visible: text !== ""
        text: tile.text
        tone: Label.Light
        edged: true
        fontSizeMode: tile.nameLines > 1 ? Text.Fit : Text.HorizontalFit
        minimumPixelSize: 11
        wrapMode: tile.nameLines > 1 ? Text.WordWrap : Text.NoWrap
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: tile.nameLines > 1 ? Text.AlignVCenter : Text.AlignTop
    }
    SpriteImage {
        x: 4
        y: tile.height - height - 4
        width: 20
        height: 20
        visible: name.visible && tile.priceIcon !== ""
        sprite: tile.priceIcon
    }
    Frame {
        x: 0
        y: tile.countsEnd - height
        width: lasting.implicitWidth + 10
        height: 18
        visible: tile.lasting !== ""
        frame: "count"

        Label {
            id: lasting
            anchors.centerIn: parent
            text: tile.lasting
            tone: Label.Gold
            font.pixelSize: 12
        }
    }
    SpriteImage {
        id: lock
        x: person.visible ? tile.width - width - 2 : 4 // beside the sign of a commander's talent
        y: person.visible ? 2 : tile.pictureHeight - height - 4
        width: 24
        height: 24
        visible: tile.locked && !tile.claimed
        sprite: "locked_building_indicator"

        SequentialAnimation on rotation {
            id: shake
            running: false
            loops: 2
            NumberAnimation { to: 18; duration: 60 }
            NumberAnimation { to: -18; duration: 120 }
            NumberAnimation { to: 0; duration: 60 }
        }
    }
    SpriteImage {
        x: (tile.width - width) / 2
        y: (tile.pictureHeight - height) / 2
        width: 40
        height: width
        visible: tile.claimed
        sprite: "check_dropshadow"
    }
    Badge {
        x: tile.width - width + 3
        y: -3
        text: tile.isNew && !tile.chosen ? "!" : ""
    }
}
