import QtQuick
import Client.Account
import Client.Map
import Client.Ui

UIModalCastle {
    id: panel

    _head: head
    _power: power
    _kills: kills
    _alliance: alliance
    _titlesLayoutGroup: titleFlow
    _titles: titles
    _bonus: bonus
    _openCastle: open
    _message: message
    _inviteToAlliance: invite
    _assignTitle: assign
    _sendResources: send
    _reinforce: reinforce
    _scout: scout
    _attack: attack
    _rally: rally

    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
        spacing: 10

        TileHead { id: head; width: parent.width }
        Flow {
            id: titleFlow
            width: parent.width
            spacing: 6

            RowRepeater {
                id: titles
                PlayerTitle {}
            }
        }
        Column {
            width: parent.width

            ModalInfoRow { id: power; width: parent.width }
            ModalInfoRow { id: kills; width: parent.width }
            ModalInfoRow { id: alliance; width: parent.width }
        }
        LandmarkLine { id: bonus; width: parent.width }
        ButtonGrid {
            width: parent.width

            Button { id: scout; kind: ButtonControl.Plain; icon: "scout_icon"; text: qsTrId("ScoutButton") }
            Button { id: rally; icon: "rally_icon"; text: qsTrId("Rally") }
            Button { id: attack; kind: ButtonControl.Red; icon: "attack_icon"; text: qsTrId("Attack") }
            Button { id: send; text: qsTrId("SendResources") }
            Button { id: reinforce; text: qsTrId("Reinforce") }
            Button { id: open; icon: "map_home"; text: qsTrId("City") }
        }
        ButtonGrid {
            width: parent.width

            Button { id: message; kind: ButtonControl.Plain; icon: "mail"; text: qsTrId("SendMessagePlayerProfileCastlePopUP") }
            Button { id: invite; kind: ButtonControl.Plain; text: qsTrId("InviteToAllianceButton") }
            Button { id: assign; kind: ButtonControl.Plain; icon: "superWonderEvent"; text: qsTrId("AssignTitleConfirmationTitle") }
        }
    }
}
