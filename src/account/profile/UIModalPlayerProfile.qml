import QtQuick
import Client.Account
import Client.Ui

UIModalPlayerProfile {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _header: header
    _playerOptions: options
    _alliance: alliance
    _inviteToAlliance: invite
    _titlesContainer: titleFlow
    _titles: titles
    _note: note

    SheetFrame {
        id: frame
        title: qsTrId("UserProfile")
        onCloseClicked: screen.Close()

        Column {
            width: frame.inner
            spacing: 10
            enabled: !note.visible
            opacity: note.visible ? 0 : 1

            PlayerHeader {
                id: header
                width: frame.inner
                portrait.enabled: false
                country.enabled: false
            }
            Flow {
                id: titleFlow
                width: frame.inner
                spacing: 6

                RowRepeater {
                    id: titles
                    PlayerTitle {}
                }
            }
            ModalInfoRow { id: alliance; width: frame.inner }
            PlayerOptions { id: options; width: frame.inner }
            Button { id: invite; width: frame.inner; kind: ButtonControl.Green; icon: "alliance"; text: qsTrId("InviteToAllianceButton") }
        }
    }
    LoadingNote {
        id: note
        anchors.fill: frame
        nothing: qsTrId("PlayerNotFound")
    }
}
