import QtQuick
import Client.Ui

// A button of the bottom menu: icon and name, with a badge in the corner.
ButtonControl {
    id: button

    property alias badge: dot

    frame: ""
    implicitWidth: 72
    implicitHeight: 72

    SpriteImage {
        x: (button.width - width) / 2
        y: 6
        width: 42
        height: 42
        sprite: button.loading ? "spinner" : button.icon
        spinning: button.loading
    }
    Label {
        x: 1
        y: 49
        width: button.width - 2
        text: button.text
        tone: Label.Light
        edged: true
        font.pixelSize: 13
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    RedDot {
        id: dot
        x: button.width - width - 6
        y: 2
    }
}
