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
