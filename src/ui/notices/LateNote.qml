pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

UILateNote {
    id: note

    required property Item ring

    _explanation: explanation
    anchors.top: ring.bottom
    anchors.topMargin: 8
    anchors.horizontalCenter: ring.horizontalCenter
    width: Math.min(ring.parent.width - 48, 320)
    opacity: ring.visible ? 1 : 0

    Component {
        id: explanation

        Frame {
            anchors.left: parent.left
            anchors.right: parent.right
            height: content.height + 32
            frame: "wood"

            Column {
                id: content
                x: 20
                y: 16
                width: parent.width - 40
                spacing: 12

                Label {
                    width: parent.width
                    text: qsTrId("StillWaiting")
                    color: Theme.light
                    horizontalAlignment: Text.AlignHCenter
                    wrapMode: Text.Wrap
                }
                Button {
                    anchors.horizontalCenter: parent.horizontalCenter
                    text: qsTrId("Reconnect")
                    onClicked: note.Reconnect()
                }
            }
        }
    }
}
