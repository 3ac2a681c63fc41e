import QtQuick
import Client.Ui

BriefBanner {
    id: banner

    label: text

    anchors.horizontalCenter: parent.horizontalCenter
    y: 72 - 24 * (1 - opacity)
    width: Math.min(text.implicitWidth + 48, parent.width - 32)
    height: text.height + 20
    visible: false
    frame: "wood"

    Label {
        id: text
        x: 24
        y: 9
        width: banner.width - 48
        tone: Label.Light
        edged: true
        horizontalAlignment: Text.AlignHCenter
        wrapMode: Text.Wrap
    }
}
