import QtQuick
import Client.Account
import Client.Ui

UIModalUserMenu {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _avatar: portrait.picture
    _avatarButton: avatar
    _name: frame.titleLabel
    _openAllianceProfile: alliance
    _invite: invite
    _sendMail: mail
    _textToCopy: words
    _copy: copy
    _blockButton: block
    _unblockButton: unblock
    _note: note

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 48
        height: list.height + 72
        onCloseClicked: screen.Close()

        Column {
            id: list
            x: 28
            y: 44
            width: frame.width - 56
            spacing: 8
            enabled: !note.visible
            opacity: note.visible ? 0 : 1

            ButtonControl {
                id: avatar
                anchors.horizontalCenter: parent.horizontalCenter
                width: 88
                height: 88
                frame: ""

                Face {
                    id: portrait
                    anchors.fill: parent
                }
            }
            Card {
                width: list.width
                height: Math.max(56, words.height + 20)
                visible: words.text !== ""

                Label {
                    id: words
                    x: 12
                    y: (parent.height - height) / 2
                    width: parent.width - 68
                    wrapMode: Text.Wrap
                    maximumLineCount: 4
                    elide: Text.ElideRight
                }
                RoundButton {
                    id: copy
                    x: parent.width - 48
                    y: (parent.height - height) / 2
                    width: 40
                    height: 40
                    kind: ButtonControl.Plain
                    icon: "copy"
                }
            }
            Button { id: alliance; width: list.width; kind: ButtonControl.Plain; icon: "alliance" }
            Button { id: invite; width: list.width; kind: ButtonControl.Green; icon: "alliance"; text: qsTrId("InviteToAllianceButton") }
            Button { id: mail; width: list.width; kind: ButtonControl.Plain; icon: "mail"; text: qsTrId("SendMessagePlayerProfileCastlePopUP") }
            Button { id: block; width: list.width; kind: ButtonControl.Red; icon: "banned"; text: qsTrId("BlockUser") }
            Button { id: unblock; width: list.width; kind: ButtonControl.Plain; icon: "banned"; text: qsTrId("UnblockUser") }
        }
        LoadingNote {
            id: note
            anchors.fill: list
            nothing: qsTrId("PlayerNotFound")
        }
    }
}
