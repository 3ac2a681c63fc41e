import QtQuick
import Client.Ui

// Below the ring of something that covers the screen: explains why nothing happens while a reply is late.
Frame {
    id: note

    required property Item ring

    anchors.top: ring.bottom
    anchors.topMargin: 8
    anchors.horizontalCenter: ring.horizontalCenter
    width: Math.min(ring.parent.width - 48, 320)
    height: words.height + 32
    opacity: ring.visible ? 1 : 0
    frame: "wood"

    Label {
        id: words
        x: 20
        y: 16
        width: note.width - 40
        text: qsTrId("StillWaiting")
        color: Theme.light
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
    }
}
