import QtQuick
import Client.Ui

ProgressBarControl {
    id: bar

    frame: "bar"
    implicitWidth: 160
    implicitHeight: 20

    Frame {
        x: 2
        y: 2
        width: Math.max(height, (bar.width - 4) * bar.fillAmount)
        height: bar.height - 4
        visible: bar.fillAmount > 0
        frame: bar.fill
    }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 2
        visible: bar.flash > 0
        opacity: bar.flash
        radius: height / 2
        color: Theme.light
    }

    Label {
        width: bar.width
        height: bar.height
        text: bar.text
        tone: Label.Light
        edged: true
        font.pixelSize: 14
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
