pragma ComponentBehavior: Bound
import QtQuick
import Client.Ava
import Client.Ui

// Banner for news from the battlefield, below the area of the short notices.
UIAvABanner {
    id: banner

    _title: title
    _infoText: info
    _icon: icon

    anchors.horizontalCenter: parent.horizontalCenter
    y: 160 - 24 * (1 - opacity)
    width: Math.min(parent.width - 32, 400)
    height: Math.max(56, texts.height + 24)
    frame: ["tile-gold", "tile-blue", "tile-red"][banner.side]
    visible: false
    sound: ButtonControl.None

    Frame {
        id: picture
        x: 12
        anchors.verticalCenter: parent.verticalCenter
        width: 48
        height: 48
        visible: icon.sprite !== ""
        frame: "plate"

        SpriteImage {
            id: icon
            anchors.fill: parent
            anchors.margins: 7
        }
    }
    Column {
        id: texts
        x: picture.visible ? 68 : 16
        anchors.verticalCenter: parent.verticalCenter
        width: parent.width - x - 16
        spacing: 2

        Label {
            id: title
            width: parent.width
            markup: true
            tone: Label.Light
            edged: true
            font.weight: Font.Bold
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
        }
        Label {
            id: info
            width: parent.width
            visible: text !== ""
            tone: Label.Light
            edged: true
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
        }
    }
}
