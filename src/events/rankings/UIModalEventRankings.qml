import QtQuick
import Client.Alliances
import Client.Events
import Client.Ui

UIModalEventRankings {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _description: description
    _stageTabs: stages
    _list: list
    _pinned: pinned
    _pinnedRow: own
    _note: note
    _rewardsButton: rewards
    _redDot: dot

    PageFrame {
        id: frame
        onCloseClicked: screen.Close()

        Column {
            id: head
            x: 20
            y: 34
            width: frame.width - 40
            spacing: 8

            Paragraph {
                id: description
                width: head.width
                visible: text !== ""
                horizontalAlignment: Text.AlignHCenter
            }
            TabBar {
                id: stages
                width: head.width
            }
        }
        ScrollList {
            id: list
            x: 20
            y: head.y + head.height + 8
            width: frame.width - 40
            height: rewards.y - y - 8
            spacing: 0
            delegate: PlayerRow {}
        }
        Card {
            id: pinned
            parent: list // so that a finger scrolls the list from there, too
            z: 2 // above the end, which fades
            y: list.height - height
            width: list.width
            height: own.height + 4

            PlayerRow {
                id: own
                y: 3
                width: parent.width
            }
        }
        LoadingNote {
            id: note
            anchors.fill: list
            nothing: qsTrId("RankingsNone")
        }
        Button {
            id: rewards
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 20
            width: 240
            icon: "event_rewards"

            Badge {
                id: dot
                x: parent.width - width + 4
                y: -6
                text: "!"
            }
        }
    }
}
