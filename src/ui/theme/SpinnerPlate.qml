import QtQuick
import Client.Ui

// A spinner that is readable in front of any picture.
Frame {
    width: 88
    height: 88
    frame: "wood"

    Spinner {
        anchors.centerIn: parent
        width: 48
        height: 48
    }
}
