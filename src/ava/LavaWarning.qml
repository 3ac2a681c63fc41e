import QtQuick
import Client.Ava
import Client.Ui

UILavaWarningAlert {
    id: alert

    alertLabel: time

    implicitWidth: 240
    implicitHeight: 64
    visible: false

    Frame {
        anchors.fill: parent
        frame: "button-red"
    }
    SpriteImage {
        x: 12
        anchors.verticalCenter: parent.verticalCenter
        width: 40
        height: 40
        sprite: "error_icon"
    }
    Title {
        id: time
        x: 60
        width: alert.width - 72
        height: alert.height - 6
        tone: Label.Light
        edged: true
        verticalAlignment: Text.AlignVCenter
    }
}
