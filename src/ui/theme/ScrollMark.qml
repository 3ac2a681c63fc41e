import QtQuick
import Client.Ui

// Tells that a list goes on: its end fades, and a mark beside it shows where it stands, while it moves and for a moment
// when it appears.
Item {
    id: mark

    required property Flickable view
    readonly property real part: view.visibleArea.heightRatio

    parent: view
    z: 1
    width: view.width
    height: view.height
    visible: part > 0 && part < 1

    Rectangle {
        y: mark.height - height
        width: mark.width
        height: 24
        visible: !mark.view.atYEnd
        gradient: Gradient {
            GradientStop { position: 0; color: Qt.alpha(Theme.paper, 0) }
            GradientStop { position: 1; color: Theme.paper }
        }
    }
    Frame {
        x: mark.width - width + 1
        y: mark.view.visibleArea.yPosition * mark.height
        width: 5
        height: Math.max(24, mark.part * mark.height)
        visible: opacity > 0
        opacity: mark.view.moving || greeting.running ? 1 : 0
        frame: "scroll"

        Behavior on opacity {
            NumberAnimation {
                duration: 300
            }
        }
    }
    Timer {
        id: greeting
        interval: 1500
        running: mark.visible
    }
}
