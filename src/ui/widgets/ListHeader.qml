import QtQuick
import Client.Ui

UIComponentListHeader {
    id: header

    property alias title: title.text
    property alias icon: icon.sprite
    property real room: 0 // reserved at its end for something else

    _title: title
    _icon: icon
    _button: button

    implicitWidth: 384
    implicitHeight: 40

    Frame {
        anchors.fill: parent
        frame: "header"
    }
    SpriteImage {
        id: icon
        x: 10
        y: 6
        width: 28
        height: 28
        visible: sprite !== ""
    }
    Title {
        id: title
        x: icon.visible ? 46 : 14
        width: (button.visible ? button.x : header.width - header.room) - x - 8
        height: header.height - 2
        tone: Label.Light
        edged: true
        font.pixelSize: 18
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    Button {
        id: button
        x: header.width - width - 6
        y: 3
        height: 34
        visible: false
    }
}
