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
        height: Math.min(560, screen.height - 64) // whatever the description's length, so that nothing moves
        title: qsTrId("UserProfile")
        onCloseClicked: screen.Close()

        Item {
            id: page
            readonly property real third: width / 3
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - 60
            visible: !note.visible

            Column {
                id: figures
                width: page.width
                spacing: 10

                AllianceHead {
                    id: head
                    width: page.width
                }
                Row {
                    AllianceFigure {
                        id: power
                        width: page.third
                        name: qsTrId("AlliancePower")
                        isOnPaper: true
                    }
                    AllianceFigure {
                        id: leader
                        width: page.third
                        name: qsTrId("Leader")
                        isOnPaper: true
                    }
                    AllianceFigure {
                        id: members
                        width: page.third
                        name: qsTrId("Members")
                        isOnPaper: true
                    }
                }
                Row {
                    anchors.horizontalCenter: parent.horizontalCenter

                    AllianceFigure {
                        id: rank
                        width: page.third
                        name: qsTrId("RankingPlace")
                        isOnPaper: true
                    }
                    AllianceFigure {
                        id: gifts
                        width: page.third
                        name: qsTrId("AllianceGiftLevel")
                        isOnPaper: true
                    }
                }
            }
            Card {
                id: idle
                y: figures.height + 10
                width: page.width
                height: buttons.y - y - 10

                ScrollArea {
                    id: text
                    x: 14
                    y: 12
                    width: parent.width - 28
                    height: parent.height - (edit.visible ? 72 : 24)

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
                y: idle.y
                width: idle.width
                height: idle.height

                TextArea {
                    id: input
                    width: parent.width
                    height: save.y - 8
                    maximumLength: 300
                }
                Button {
                    id: save
                    x: parent.width - width
                    y: parent.height - height
                    kind: ButtonControl.Green
                    text: qsTrId("Save")
                }
            }
            Column {
                id: buttons
                y: page.height - height
                width: page.width
                spacing: 10

                Row {
                    spacing: 8

                    Button {
                        id: contact
                        width: (page.width - 8) / 2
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
        }
        LoadingNote {
            id: note
            anchors.fill: page
            nothing: qsTrId("AllianceGone")
        }
    }
}
