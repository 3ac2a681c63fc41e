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

    SheetFrame {
        id: frame
        title: qsTrId("ComposeNewMessageWindow")
        onCloseClicked: screen.Close()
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
            onAccepted: body.forceActiveFocus()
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
