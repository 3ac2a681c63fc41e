pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// Shows that a list can scroll: its ends fade, and a mark beside it shows the position, while the list moves and for a
// moment when it appears or the wheel turns.
Item {
    id: mark

    required property Flickable view
    property bool isOnPicture: false // no fade into paper at its lower end
    readonly property real part: view.visibleArea.heightRatio

    component Fade: Rectangle {
        id: fade
        property color paper
        property bool isAbove

        width: mark.width
        gradient: Gradient {
            GradientStop { position: fade.isAbove ? 1 : 0; color: Qt.alpha(fade.paper, 0) }
            GradientStop { position: fade.isAbove ? 0 : 1; color: fade.paper }
        }
    }

    parent: view
    z: 1
    width: view.width
    height: view.height
    // Not for the margins of a horizontal one, nor for fractions of a pixel.
    visible: part > 0 && part < 1 && view.contentHeight > view.height + 0.5

    Fade {
        height: 12
        visible: !mark.view.atYBeginning
        paper: Theme.upperPaper
        isAbove: true
    }
    Fade {
        y: mark.height - height
        height: 24
        visible: !mark.view.atYEnd && !mark.isOnPicture
        paper: Theme.paper
    }
    Frame {
        x: mark.width + 3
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
    Connections {
        target: mark.view
        function onFlickStarted() {
            if (!mark.view.moving) greeting.restart(); // by the wheel
        }
    }
}
