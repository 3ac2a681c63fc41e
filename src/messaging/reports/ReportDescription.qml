import QtQuick
import Client.Messaging
import Client.Ui

UIReportComponentDescription {
    id: description

    _text: text
    _icon: icon

    implicitWidth: 320
    implicitHeight: Math.max(text.height, icon.visible ? icon.height : 0)

    SpriteImage {
        id: icon
        visible: sprite !== ""
        width: 48
        height: 48
    }
    Label {
        id: text
        x: icon.visible ? 60 : 0
        width: description.width - x
        markup: true
        wrapMode: Text.Wrap
    }
}
