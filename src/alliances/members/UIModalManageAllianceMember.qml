pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.Ui

UIModalManageAllianceMember {
    id: screen

    hideCurrent: false
    cancelSelection: back.visible ? back : frame.closeButton
    _userName: frame.titleLabel
    _manageView: actions
    _goToButton: goTo
    _messageButton: message
    _modifyRankButton: modifyRank
    _transferLeadershipButton: transfer
    _kickButton: kick
    _changeRankView: changeRank
    _changeRankTitle: question
    _rankSelectors: ranks
    _changeRankButton: change
    _backButton: back

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 48
        height: (actions.visible ? actions.height : changeRank.height) + 68
        onCloseClicked: screen.Close()

        RoundButton {
            id: back
            x: -8
            y: -12
            width: 40
            height: 40
            icon: "back"
        }
        Column {
            id: actions
            x: 28
            y: 40
            width: frame.width - 56
            spacing: 8

            Button {
                id: goTo
                width: parent.width
                icon: "map"
                text: qsTrId("SeeOnMapButton")
            }
            Button {
                id: message
                width: parent.width
                icon: "mail"
                text: qsTrId("SendMessagePlayerProfileCastlePopUP")
            }
            Button {
                id: modifyRank
                width: parent.width
                icon: "alliance_rank"
                text: qsTrId("Rank")
            }
            Button {
                id: transfer
                width: parent.width
                kind: ButtonControl.Red
                text: qsTrId("TransferLeadership")
            }
            Button {
                id: kick
                width: parent.width
                kind: ButtonControl.Red
                text: qsTrId("Kick")
            }
        }
        Column {
            id: changeRank
            x: 28
            y: 40
            width: frame.width - 56
            spacing: 8

            Paragraph {
                id: question
                width: parent.width
                bottomPadding: 4
                markup: true
                horizontalAlignment: Text.AlignHCenter
            }
            RowRepeater {
                id: ranks
                delegate: ChoiceRow {
                    width: changeRank.width
                }
            }
            Button {
                id: change
                width: parent.width
                kind: ButtonControl.Green
                text: qsTrId("Confirm")
            }
        }
    }
}
