import QtQuick
import Client.Messaging
import Client.Ui

UIMailConversationListing {
    id: row

    _senderButton: sender
    _avatar: avatar.picture
    _title: title
    _date: date
    _body: body
    _copyButton: copy
    _acceptButton: accept
    _rejectButton: reject

    implicitHeight: bubble.height + 4
    onJumped: jump.restart()

    Jump {
        id: jump
        who: bubble
        size: 1.04
    }
    ButtonControl {
        id: sender
        x: row.isOwn ? row.width - 48 : 0
        width: 48
        height: 48
        frame: ""

        Face {
            id: avatar
            anchors.fill: parent
        }
    }
    Frame {
        id: bubble
        x: row.isOwn ? 24 : 54
        width: row.width - 78
        height: body.y + body.height + (row.isInvitation ? 60 : 12)
        frame: row.isOwn ? "panel" : "card"

        Label {
            id: title
            x: 14
            y: 8
            width: bubble.width - date.width - 66
            height: 20
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 10
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
            font.pixelSize: 14
        }
        Caption {
            id: date
            x: bubble.width - width - 44
            y: 8
            font.pixelSize: 13
        }
        RoundButton {
            id: copy
            x: bubble.width - 38
            y: 5
            width: 30
            height: 30
            icon: "copy"
        }
        Paragraph {
            id: body
            x: 14
            y: 36
            width: bubble.width - 28
            markup: true
            opensLinks: true
            linkColor: Theme.link
        }
        Row {
            x: 14
            y: bubble.height - 52
            visible: row.isInvitation && !row.isDeclined
            spacing: 8

            Button {
                id: accept
                width: (bubble.width - 36) / 2
                height: 42
                kind: ButtonControl.Green
                text: qsTrId("AllianceAcceptButton")
                spends: body.text
            }
            Button {
                id: reject
                width: accept.width
                height: 42
                kind: ButtonControl.Red
                text: qsTrId("MailReject")
                spends: body.text
            }
        }
        Caption {
            x: 14
            y: bubble.height - 52
            width: bubble.width - 28
            height: 42
            visible: row.isInvitation && row.isDeclined
            verticalAlignment: Text.AlignVCenter
            text: qsTrId("AllianceInvitationDeclined")
        }
    }
}
