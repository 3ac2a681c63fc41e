import QtQuick
import Client.Ui

// One of the player's numbers in the header, with its icon. A tap shows details.
ButtonControl {
    id: plate

    property alias label: caption
    property alias picture: image

    frame: "plate"
    implicitHeight: 32

    SpriteImage {
        id: image
        x: 2
        y: (plate.height - height) / 2
        width: 30
        height: 30
        sprite: plate.icon
    }
    Label {
        id: caption
        x: 36
        width: plate.width - 44
        height: plate.height
        tone: Label.Light
        font.pixelSize: 16
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        verticalAlignment: Text.AlignVCenter
    }
}
