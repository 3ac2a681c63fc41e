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

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: column.height + 64
        title: qsTrId("UserProfile")
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 20
            y: 40
            width: frame.width - 40
            spacing: 10

            PlayerHeader { id: header; width: column.width }
            Flow {
                id: titleFlow
                width: column.width
                spacing: 6

                RowRepeater {
                    id: titles
                    PlayerTitle {}
                }
            }
            ModalInfoRow { id: alliance; width: column.width }
            PlayerOptions { id: options; width: column.width }
            Button { id: invite; width: column.width; kind: ButtonControl.Green; icon: "alliance"; text: qsTrId("InviteToAllianceButton") }
        }
    }
}
