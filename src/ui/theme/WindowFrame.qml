import QtQuick
import Client.Ui

// The frame of a window: planks around a sheet of paper, its title on a ribbon and a button that closes it.
Frame {
    id: window

    property alias title: heading.text
    readonly property alias titleLabel: heading
    readonly property alias closeButton: close

    signal closeClicked

    frame: "window"
    solid: true

    Frame {
        anchors.horizontalCenter: parent.horizontalCenter
        y: -20
        z: 1
        width: Math.min(window.width - 72, Math.max(240, heading.implicitWidth + 112))
        height: 48
        visible: heading.text !== ""
        frame: "ribbon"
        solid: true

        Title {
            id: heading
            x: 40
            width: parent.width - 80
            height: 42
            tone: Label.Light
            edged: true
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }

    RoundButton {
        id: close
        x: window.width - 32
        y: -12
        z: 1
        width: 40
        height: 40
        kind: ButtonControl.Red
        icon: "close"
        onClicked: window.closeClicked()
    }
}
