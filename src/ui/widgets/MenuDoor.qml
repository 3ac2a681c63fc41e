import QtQuick
import Client.Ui

MenuDoorControl {
    id: door

    _button: button
    _icon: icon
    _name: name
    _notification: waiting

    width: parent ? (parent.width - 2 * 8) / 3 : 0 // three stand in a line
    implicitHeight: 95

    ButtonControl {
        id: button
        anchors.fill: parent
        shape: "tile-"
        kind: ButtonControl.Plain
        text: name.text

        SpriteImage {
            id: icon
            anchors.horizontalCenter: parent.horizontalCenter
            y: 6
            width: 52
            height: 52
        }
        Label {
            id: name
            x: 6
            y: 56
            width: parent.width - 12
            height: 34
            tone: Label.Light
            edged: true
            font.pixelSize: 15
            lineHeight: 0.9
            wrapMode: Text.WordWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    RedDot {
        id: waiting
        x: parent.width - width + 2
        y: -4
    }
}
