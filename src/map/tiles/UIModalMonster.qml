import QtQuick
import Client.Map
import Client.Ui

UIModalMonster {
    id: panel

    _head: head
    _description: description
    _lootHeader: loot
    _infoLabel: info
    _expireIn: expiry
    _actionButton: action
    _infoButton: rules
    _rewards: cells.tiles

    implicitHeight: Math.min(area.contentHeight + 10 + buttons.height, room)

    // Scrolls above the buttons if there are many rewards.
    ScrollArea {
        id: area
        width: panel.width
        height: panel.implicitHeight - 10 - buttons.height
        spacing: 10

        TileHead { id: head; width: parent.width; scene: "header_lair" }
        Paragraph {
            id: description
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Countdown {
            id: expiry
            width: parent.width
            visible: text !== ""
            tone: Label.Missing
            horizontalAlignment: Text.AlignHCenter
        }
        ListHeader { id: loot; width: parent.width; title: qsTrId("PossibleRewards") }
        RewardCells { id: cells; width: parent.width }
        Caption {
            id: info
            width: parent.width
            visible: text !== ""
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Row {
        id: buttons
        anchors.horizontalCenter: parent.horizontalCenter
        y: panel.implicitHeight - height
        spacing: 8

        Button { id: action; width: 220 }
        RoundButton { id: rules; icon: "info" }
    }
}
