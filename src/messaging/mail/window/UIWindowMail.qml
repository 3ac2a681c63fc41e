import QtQuick
import Client.Messaging
import Client.Ui

UIWindowMail {
    id: screen

    cancelSelection: back.visible ? back : frame.closeButton
    _tabs: tabs
    _listingView: listing
    _conversationView: conversation
    _reportView: report
    _backButton: back
    _selectButton: select
    _groupButton: group
    _selectAllButton: selectAll
    _markAsReadButton: markAsRead
    _deleteButton: remove
    _favoriteButton: favorite
    _blockButton: block
    _leaveButton: leave

    PageFrame {
        id: frame
        title: qsTrId("Mail")
        onCloseClicked: screen.Close()

        TabBar {
            id: tabs
            x: 20
            y: 36
            width: frame.width - 40
            areIcons: true
        }
        Item {
            id: place
            x: 20
            y: 92
            width: frame.width - 40
            height: frame.height - y - 76

            MailListing {
                id: listing
                anchors.fill: parent
            }
            MailConversation {
                id: conversation
                anchors.fill: parent
                visible: false
            }
            MailReports {
                id: report
                anchors.fill: parent
                visible: false
            }
        }
        RoundButton {
            id: back
            x: 20
            y: frame.height - 66
            icon: "back"
        }
        Row {
            x: frame.width - width - 20
            y: frame.height - 66
            spacing: 8

            Button {
                id: block
                height: 48
                kind: ButtonControl.Plain
            }
            Button {
                id: leave
                width: Math.min(implicitWidth, 200)
                height: 48
                kind: ButtonControl.Red
                text: qsTrId("LeaveConversation")
            }
            Button {
                id: group
                height: 48
                text: qsTrId("MailGroup")
            }
            Button {
                id: select
                height: 48
                kind: ButtonControl.Plain
                text: qsTrId("MailSelect")
            }
            Button {
                id: selectAll
                width: Math.min(implicitWidth, 122)
                height: 48
                text: qsTrId("MailSelectAll")
            }
            RoundButton {
                id: remove
                kind: ButtonControl.Red
                icon: "delete"
            }
            Button {
                id: markAsRead
                width: Math.min(implicitWidth, 134)
                height: 48
                kind: ButtonControl.Plain
                text: qsTrId("MailMarkAsRead")
            }
            RoundButton {
                id: favorite
                icon: "star"
            }
            Item { // keeps the trash out of the corner, where a thumb rests: letters are deleted without a question
                width: 48
                height: 48
                visible: remove.visible && !favorite.visible && !markAsRead.visible
            }
        }
    }
}
