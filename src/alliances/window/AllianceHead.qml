import QtQuick
import Client.Ui

// An alliance's flag and name before the castles of its members. The flag is a button for those who may change it.
Frame {
    id: head

    readonly property ButtonControl flag: flag
    readonly property Label name: name

    height: 112
    frame: "picture"

    SpriteImage {
        anchors.fill: parent
        anchors.margins: 5
        sprite: "alliance_header"
        fit: SpriteImage.Cover
    }
    Frame {
        x: 5
        y: parent.height - height - 5
        width: parent.width - 10
        height: 44
        frame: "plate"

        Title {
            id: name
            x: 92
            width: parent.width - x - 12
            height: parent.height
            tone: Label.Light
            edged: true
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
    }
    ButtonControl {
        id: flag
        x: 14
        y: parent.height - height - 10
        width: 76
        height: 60
        frame: "tile-plain"

        SpriteImage {
            anchors.fill: parent
            anchors.margins: 6
            sprite: flag.icon
        }
    }
}
