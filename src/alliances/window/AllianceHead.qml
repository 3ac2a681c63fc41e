import QtQuick
import Client.Ui

// An alliance's flag and name in front of a picture. The flag is a button for players who may change it.
Scene {
    id: head

    readonly property ButtonControl flag: flag
    readonly property Label name: name

    height: 112
    sprite: "alliance_header"

    Frame {
        y: parent.height - height
        width: parent.width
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
        x: 9
        y: parent.height - height - 5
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
