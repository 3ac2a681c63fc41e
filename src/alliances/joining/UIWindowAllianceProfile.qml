import QtQuick
import Client.Alliances
import Client.Ui

UIWindowAllianceProfile {
    id: screen

    hideCurrent: false
    stacks: true
    cancelSelection: frame.closeButton
    _allianceName: head.name
    _changeFlagButton: head.flag
    _powerLabel: power.value
    _powerRankContainer: rank
    _powerRankLabel: rank.value
    _leaderLabel: leader.value
    _giftLevelLabel: gifts.value
    _membersCountLabel: members.value
    _idleState: idle
    _descriptionLabel: description
    _idleWordCountLabel: used
    _editDescriptionButton: edit
    _editState: editing
    _inputField: input
    _saveDescriptionButton: save
    _joinButton: join
    _applyButton: apply
    _closedLabel: closed
    _contactLeaderButton: contact
    _seeMembersButton: seeMembers
    _note: note

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: (note.visible ? note.height : column.height) + 64
        title: qsTrId("UserProfile")
        onCloseClicked: screen.Close()

        Column {
            id: column
            readonly property real third: width / 3
            x: 20
            y: 36
            width: frame.width - 40
            visible: !note.visible
            spacing: 10

            AllianceHead {
                id: head
                width: column.width
            }
            Row {
                AllianceFigure {
                    id: power
                    width: column.third
                    name: qsTrId("AlliancePower")
                    isOnPaper: true
                }
                AllianceFigure {
                    id: leader
                    width: column.third
                    name: qsTrId("Leader")
                    isOnPaper: true
                }
                AllianceFigure {
                    id: members
                    width: column.third
                    name: qsTrId("Members")
                    isOnPaper: true
                }
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter

                AllianceFigure {
                    id: rank
                    width: column.third
                    name: qsTrId("RankingPlace")
                    isOnPaper: true
                }
                AllianceFigure {
                    id: gifts
                    width: column.third
                    name: qsTrId("AllianceGiftLevel")
                    isOnPaper: true
                }
            }
            Card {
                id: idle
                width: column.width
                height: Math.max(120, text.height + (edit.visible ? 72 : 24))

                ScrollArea {
                    id: text
                    x: 14
                    y: 12
                    width: parent.width - 28
                    height: Math.min(description.height, 190)

                    Paragraph {
                        id: description
                        width: text.width
                    }
                }
                Caption {
                    id: used
                    x: 14
                    y: parent.height - height - 18
                    visible: edit.visible
                }
                Button {
                    id: edit
                    x: parent.width - width - 10
                    y: parent.height - height - 8
                    height: 44
                    text: qsTrId("preset-edit")
                }
            }
            Item {
                id: editing
                width: column.width
                height: 200

                TextArea {
                    id: input
                    width: parent.width
                    height: 144
                    maximumLength: 300
                }
                Button {
                    id: save
                    x: parent.width - width
                    y: 152
                    kind: ButtonControl.Green
                    text: qsTrId("Save")
                }
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 8

                Button {
                    id: contact
                    width: (column.width - 8) / 2
                    icon: "mail"
                    text: qsTrId("Leader")
                }
                Button {
                    id: seeMembers
                    width: contact.width
                    icon: "alliance_icon"
                    text: qsTrId("Members")
                }
            }
            Button {
                id: join
                anchors.horizontalCenter: parent.horizontalCenter
                width: 240
                kind: ButtonControl.Green
                text: qsTrId("Join")
            }
            Button {
                id: apply
                anchors.horizontalCenter: parent.horizontalCenter
                width: 240
                kind: ButtonControl.Gold
                text: qsTrId("AllianceApplyButton")
            }
            Caption {
                id: closed
                anchors.horizontalCenter: parent.horizontalCenter
                text: qsTrId("AllianceStatusClosed")
            }
        }
        LoadingNote {
            id: note
            x: column.x
            y: column.y
            width: column.width
            height: 240
            nothing: qsTrId("AllianceGone")
        }
    }
}
