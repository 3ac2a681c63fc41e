import QtQuick
import Client.Ui

// Shows beside a list where it stands while it moves.
Frame {
    id: mark

    required property Flickable view
    readonly property real part: view.visibleArea.heightRatio

    parent: view
    x: view.width - width
    y: view.visibleArea.yPosition * view.height
    z: 1
    width: 6
    height: Math.max(24, part * view.height)
    visible: part > 0 && part < 1 && opacity > 0
    opacity: view.moving ? 1 : 0
    frame: "scroll"

    Behavior on opacity {
        NumberAnimation {
            duration: 300
        }
    }
}
