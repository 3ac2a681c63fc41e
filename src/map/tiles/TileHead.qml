import QtQuick
import Client.Map
import Client.Ui

UITileHead {
    id: head

    _owner: owner
    _picture: picture
    _portrait: portrait.picture
    _side: side
    _title: title
    _coordinates: coordinates
    _copyCoordinates: copy
    _bookmark: bookmark

    implicitWidth: 384
    implicitHeight: 104

    ButtonControl {
        id: owner
        width: 120
        height: 104
        frame: "card"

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
        x: 132
        y: 2
        width: head.width - x
        height: 48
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
        x: 132
        y: 56
        width: (copy.x) - x - 8
        height: 40
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    RoundButton {
        id: copy
        x: bookmark.visible ? bookmark.x - 48 : head.width - width
        y: 56
        width: 44
        height: 44
        kind: ButtonControl.Plain
        icon: "copy"
    }
    RoundButton {
        id: bookmark
        x: head.width - width
        y: 56
        width: 44
        height: 44
        kind: ButtonControl.Plain
        icon: "map_bookmarks"
    }
}
