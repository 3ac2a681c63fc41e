import QtQuick
import Client.Map
import Client.Ui

UIModalMonster {
    id: panel

    _head: head
    _description: description
    _infoLabel: info
    _expireIn: expiry
    _actionButton: action
    _infoButton: rules
    _rewards: cells.rows

    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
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
        ListHeader { width: parent.width; title: qsTrId("PossibleRewards") }
        RewardCells { id: cells; width: parent.width }
        Caption {
            id: info
            width: parent.width
            visible: text !== ""
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 8

            Button { id: action; width: 220 }
            RoundButton { id: rules; icon: "info" }
        }
    }
}
