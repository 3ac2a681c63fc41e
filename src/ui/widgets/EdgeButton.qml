import QtQuick
import Client.Ui

// A button at the overlay's edge, with a badge, and below it a plate for a time or a number.
RoundButton {
    id: button

    readonly property UIComponentRedDot badge: dot
    property alias label: caption

    width: 52
    height: 52
    implicitWidth: 52
    implicitHeight: plate.visible ? 62 : 52
    kind: ButtonControl.Plain

    Frame {
        id: plate
        x: (button.width - width) / 2
        y: 42
        width: Math.max(48, caption.implicitWidth + 14)
        height: 20
        visible: caption.text !== ""
        frame: "plate"

        Label {
            id: caption
            anchors.centerIn: parent
            tone: Label.Light
            font.pixelSize: 13
        }
    }
    RedDot {
        id: dot
        x: 34
        y: -4
    }
}
