import QtQuick
import Client.Session
import Client.Ui

ConnectionProblem {
    _reconnectButton: reconnect

    anchors.fill: parent
    visible: false

    SafeArea {
        Row { // covers only the player's gold and rank
            anchors.horizontalCenter: parent.horizontalCenter
            y: 8
            spacing: 8

            Frame {
                width: reconnect.visible ? problem.implicitWidth + 32 : 272
                height: 48
                frame: "button-red"

                Label {
                    id: problem
                    anchors.centerIn: parent
                    text: qsTrId("LostConnection")
                    color: Theme.light
                }
            }
            Button {
                id: reconnect
                visible: false
                text: qsTrId("Reconnect")
            }
        }
    }
}
