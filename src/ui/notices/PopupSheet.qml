import QtQuick
import Client.Ui

// The look of all pop-ups: a panel with a question and one or two buttons. Its children appear below the text.
Item {
    id: popup

    readonly property Label header: heading
    readonly property Label content: message
    readonly property Button okButton: ok
    readonly property Button cancelButton: cancel
    property alias okKind: ok.kind
    property alias okText: ok.text
    property alias cancelText: cancel.text
    property bool isInverse: false
    default property alias more: column.data

    anchors.fill: parent

    Panel {
        anchors.centerIn: parent
        width: Math.min(popup.width - 48, 400)
        height: column.y + column.height + 100

        Column {
            id: column
            x: 28
            y: 28
            width: parent.width - 56
            spacing: 16

            Title {
                id: heading
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
            }
            Paragraph {
                id: message
                width: parent.width
                visible: text !== ""
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Item {
            x: 28
            y: parent.height - 76
            width: parent.width - 56

            Button {
                id: cancel
                x: popup.isInverse ? parent.width - width : 0
                width: (parent.width - 16) / 2
                kind: ButtonControl.Plain
            }
            Button {
                id: ok
                spends: cancel.visible ? message.text : "" // a question may be about a price
                x: !cancel.visible ? (parent.width - width) / 2 : popup.isInverse ? 0 : parent.width - width
                width: cancel.visible ? cancel.width : 200
            }
        }
    }
}
