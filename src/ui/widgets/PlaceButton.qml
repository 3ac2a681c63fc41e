import QtQuick
import Client.Ui

// Shows coordinates, and opens them on the map.
ButtonControl {
    id: button

    implicitWidth: 170
    implicitHeight: 32
    visible: text !== ""
    frame: "plate"

    SpriteImage {
        x: 7
        y: 5
        width: 22
        height: 22
        sprite: "world_view_icon"
    }
    Label {
        x: 32
        width: button.width - 42
        height: button.height
        text: button.text
        tone: Label.Light
        font.pixelSize: 13
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
