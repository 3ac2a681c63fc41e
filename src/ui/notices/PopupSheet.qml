import QtQuick
import Client.Ui

// What all pop-ups look like: a question on paper over the darkened game, with what else is asked below the text.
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

    Dim {
        // Covers the screen already while the pop-up grows.
        anchors.fill: parent
        anchors.margins: -parent.height
    }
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
        Row {
            x: (parent.width - width) / 2
            y: parent.height - 76
            spacing: 16
            layoutDirection: popup.isInverse ? Qt.RightToLeft : Qt.LeftToRight

            Button {
                id: cancel
                width: 152
                kind: ButtonControl.Plain
            }
            Button {
                id: ok
                width: cancel.visible ? 152 : 200
            }
        }
    }
}
