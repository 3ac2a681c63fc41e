import QtQuick
import Client.Ui

// Darkens what lies behind a window and keeps touches and the wheel from it.
Rectangle {
    id: dim

    signal clicked

    anchors.margins: -100 // also covers what the safe area leaves out
    color: "#a0140a04"

    ButtonControl {
        anchors.fill: parent
        frame: ""
        sound: ButtonControl.None
        onClicked: dim.clicked()
    }
    MouseArea {
        anchors.fill: parent
        acceptedButtons: Qt.NoButton
        onWheel: wheel => wheel.accepted = true
    }
}
