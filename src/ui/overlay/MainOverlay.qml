import QtQuick
import Client.Ui

MainUIView {
    _nameLabel: name
    _powerLabel: power
    _goldLabel: gold
    _supportButton: support

    Frame {
        width: parent.width
        height: 64
        frame: "panel"

        Title {
            id: name
            x: 20
            anchors.verticalCenter: parent.verticalCenter
            width: 180
            elide: Text.ElideRight
        }
        SpriteImage {
            x: 212
            y: 20
            width: 24
            height: 24
            sprite: "attack"
        }
        Label {
            id: power
            x: 240
            anchors.verticalCenter: parent.verticalCenter
        }
        SpriteImage {
            x: 332
            y: 20
            width: 24
            height: 24
            sprite: "gold"
        }
        Label {
            id: gold
            x: 360
            anchors.verticalCenter: parent.verticalCenter
        }
    }
    Button {
        id: support
        x: 16
        y: parent.height - height - 16
        kind: ButtonControl.Plain
        text: qsTrId("ScreenSupportTitle")
    }
}
