import QtQuick
import Client.Messaging
import Client.Ui

UIModalComposeMail {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _toField: to
    _subjectField: subject
    _replyField: body
    _sendButton: send

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: column.height + 76
        title: qsTrId("ComposeNewMessageWindow")
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 24
            y: 44
            width: parent.width - 48
            spacing: 8

            Label {
                text: qsTrId("ReciepientName")
            }
            InputField {
                id: to
                width: parent.width
                enabled: false
            }
            Label {
                text: qsTrId("SubjectName")
            }
            InputField {
                id: subject
                width: parent.width
                maximumLength: 60
            }
            TextArea {
                id: body
                width: parent.width
                height: 240
                maximumLength: 1000
            }
            Button {
                id: send
                anchors.horizontalCenter: parent.horizontalCenter
                width: 200
                kind: ButtonControl.Green
                icon: "mail"
                text: qsTrId("SendMessagePlayerProfileCastlePopUP")
            }
        }
    }
}
