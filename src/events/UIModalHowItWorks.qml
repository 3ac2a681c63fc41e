import QtQuick
import Client.Events
import Client.Ui

UIModalHowItWorks {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _content: content
    _moreButton: more

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(content.height + 88 + more.room, screen.height - 64)
        onCloseClicked: screen.Close()

        ScrollArea {
            x: 24
            y: 44
            width: frame.width - 48
            height: frame.height - 68 - more.room

            Paragraph {
                id: content
                width: parent.width
                markup: true
                horizontalAlignment: Text.AlignLeft
            }
        }
        Button {
            id: more
            readonly property real room: visible ? height + 8 : 0
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 20
            width: 240
            kind: ButtonControl.Plain
        }
    }
}
