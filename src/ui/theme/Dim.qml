import QtQuick
import Client.Ui

// Darkens what lies behind a window and keeps touches from it.
Rectangle {
    id: dim

    signal clicked

    color: "#a0140a04"

    ButtonControl {
        anchors.fill: parent
        frame: ""
        sound: ButtonControl.None
        onClicked: dim.clicked()
    }
}
