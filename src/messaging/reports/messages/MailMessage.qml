import Client.Messaging
import Client.Ui

UIReportComponentMessage {
    id: message

    _text: text
    _copyButton: copy
    _genericButton: action
    _redDot: dot

    implicitWidth: 360
    implicitHeight: Math.max(text.height, copy.height) + (action.visible ? action.height + 12 : 0)

    LinkText {
        id: text
        width: message.width - copy.width - 10
    }
    RoundButton {
        id: copy
        x: message.width - width
        width: 40
        height: 40
        kind: ButtonControl.Plain
        icon: "copy"
    }
    Button {
        id: action
        x: (message.width - width) / 2
        y: message.height - height
        width: Math.max(200, implicitWidth)

        RedDot {
            id: dot
            x: action.width - width + 4
            y: -6
        }
    }
}
