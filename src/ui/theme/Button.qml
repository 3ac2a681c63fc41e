import QtQuick
import Client.Ui

ButtonControl {
    id: button

    implicitWidth: Math.max(96, caption.implicitWidth + (picture.visible ? 72 : 40))
    implicitHeight: 48

    SpriteImage {
        id: picture
        x: button.text !== "" ? 12 : (button.width - width) / 2
        y: (button.height - height) / 2 - 1
        visible: button.icon !== ""
        sprite: button.icon
    }

    Label {
        id: caption
        x: picture.visible ? 44 : 8
        width: button.width - x - 8
        height: button.height - 3
        text: button.text
        color: Theme.light
        style: Text.Outline
        styleColor: "#80301505"
        font.pixelSize: 18
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
