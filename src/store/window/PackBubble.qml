import QtQuick
import Client.Ui

// What makes an offer better than usual: "+250% extra".
Frame {
    id: bubble

    readonly property alias label: label
    width: 68
    height: width
    visible: label.text !== ""
    frame: "round-red"

    Label {
        id: label
        anchors.centerIn: parent
        width: parent.width - 16
        height: parent.height * 0.6
        tone: Label.Light
        edged: true
        lineHeight: 0.9
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
