pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.Ui

UIWindowAllianceMenu {
    id: panel

    _scroller: area
    _nameLabel: head.name
    _powerLabel: power.value
    _leaderLabel: leader.value
    _membersLabel: members.value
    _giftsLevelLabel: gifts.value
    _allianceFlagButton: head.flag
    _doors: doors
    _note: note
    implicitHeight: area.y + area.contentHeight

    AllianceHead {
        id: head
        width: panel.width
    }
    Frame {
        id: figures
        readonly property real part: (width - 16) / 4
        y: head.height + 4
        width: panel.width
        height: 56
        frame: "wood"

        LoadingNote {
            id: note
            anchors.fill: parent
            tone: Label.Light
        }
        Row {
            x: 8
            y: 6
            visible: !note.visible

            AllianceFigure {
                id: power
                width: figures.part
                name: qsTrId("AlliancePower")
            }
            AllianceFigure {
                id: leader
                width: figures.part
                name: qsTrId("Leader")
            }
            AllianceFigure {
                id: members
                width: figures.part
                name: qsTrId("Members")
            }
            AllianceFigure {
                id: gifts
                width: figures.part
                name: qsTrId("GiftLevel")
            }
        }
    }
    ScrollArea {
        id: area
        y: figures.y + figures.height + 2
        width: panel.width
        height: panel.height - y

        MenuDoors {
            RowRepeater {
                id: doors
                delegate: MenuDoor {}
            }
        }
    }
}
