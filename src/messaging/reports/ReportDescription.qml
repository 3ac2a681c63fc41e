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
        width: 64
        height: 64
    }
    LinkText {
        id: text
        x: icon.visible ? 76 : 0
        y: Math.max(0, (description.height - height) / 2)
        width: description.width - x
    }
}
