import QtQuick
import Client.Map
import Client.Ui

UITileHead {
    id: head

    property string scene: "" // a landscape in which the picture stands, large
    readonly property bool isLarge: scene !== ""

    _owner: owner
    _picture: picture
    _portrait: portrait.picture
    _side: side
    _title: title
    _coordinates: coordinates
    _copyCoordinates: copy
    _bookmark: bookmark

    implicitWidth: 384
    implicitHeight: isLarge ? 160 : 104

    Scene {
        anchors.fill: parent
        visible: head.isLarge
        sprite: head.scene

        Shade { rotation: 180; anchors.right: parent.right }
    }
    ButtonControl {
        id: owner
        width: head.isLarge ? 160 : 120
        height: head.height
        frame: head.isLarge ? "" : "card"

        SpriteImage {
            id: picture
            anchors.fill: parent
            anchors.margins: 6
        }
        SpriteImage {
            id: side
            x: 4
            y: 4
            width: 32
            height: 32
        }
        Face {
            id: portrait
            x: 74
            y: 58
            width: 48
            height: 48
        }
    }
    Title {
        id: title
        x: owner.width + 12
        y: head.isLarge ? 24 : 2
        width: head.width - x - (head.isLarge ? 12 : 0)
        height: 48
        tone: head.isLarge ? Label.Light : Label.Ink
        edged: head.isLarge
        font.pixelSize: 19
        fontSizeMode: Text.Fit
        minimumPixelSize: 12
        wrapMode: Text.WordWrap
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    Caption {
        id: coordinates
        x: title.x
        y: copy.y
        width: (copy.x) - x - 8
        tone: head.isLarge ? Label.Light : Label.SoftInk
        edged: head.isLarge
        height: 40
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    RoundButton {
        id: copy
        x: bookmark.visible ? bookmark.x - 48 : title.x + title.width - width
        y: head.isLarge ? 84 : 56
        width: 44
        height: 44
        kind: ButtonControl.Plain
        icon: "copy"
    }
    RoundButton {
        id: bookmark
        x: title.x + title.width - width
        y: copy.y
        width: 44
        height: 44
        kind: ButtonControl.Plain
        icon: "map_bookmarks"
    }
}
