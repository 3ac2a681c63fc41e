import QtQuick
import Client.Account
import Client.Ui

UIPlayerProfileTitle {
    id: title

    _name: name

    implicitWidth: name.x + name.implicitWidth + 10
    implicitHeight: 32

    Frame {
        anchors.fill: parent
        frame: "card"
    }
    SpriteImage {
        x: 6
        y: 4
        width: 24
        height: 24
        sprite: "promo_crown"
        gray: name.tone === Label.Missing // for mocking titles
    }
    Label {
        id: name
        x: 34
        height: title.height - 2
        font.pixelSize: 14
        verticalAlignment: Text.AlignVCenter
    }
}
