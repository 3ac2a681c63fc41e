import QtQuick
import Client.Ui

ResourceButton {
    id: plate

    implicitWidth: 84
    implicitHeight: 28

    SpriteImage {
        x: -4
        y: -3
        width: 34
        height: 34
        sprite: plate.icon
    }
    Label {
        x: 30
        width: plate.width - 38
        height: plate.height
        text: plate.text
        tone: plate.isRunningOut ? Label.LightMissing : Label.Light
        font.pixelSize: 14
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        verticalAlignment: Text.AlignVCenter
    }
}
