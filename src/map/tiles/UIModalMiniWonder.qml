pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.Map
import Client.Ui

UIModalMiniWonder {
    id: screen

    cancelSelection: frame.closeButton
    _head: head
    _wonderOwner: owner
    _wonderStatusTimer: status
    _layoutGroup: benefits
    _infoButton: info
    _scoutButton: scout
    _attackButton: attack
    _rallyButton: rally
    _reinforceButton: reinforce

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(area.contentHeight + 52, screen.height - 32)
        onCloseClicked: screen.Close()

        ScrollArea {
            id: area
            x: 20
            y: 28
            width: frame.width - 40
            height: frame.height - 52
            spacing: 12

            TileHead { id: head; width: parent.width }
            Label {
                id: owner
                width: parent.width
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Countdown {
                id: status
                width: parent.width
                visible: text !== ""
                tone: Label.Missing
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Column {
                id: rows
                width: parent.width

                RowRepeater {
                    id: benefits
                    ValueRow { width: rows.width }
                }
            }
            ButtonGrid {
                width: parent.width

                Button { id: scout; kind: ButtonControl.Plain; icon: "scout_icon"; text: qsTrId("ScoutButton") }
                Button { id: rally; icon: "rally_icon"; text: qsTrId("Rally") }
                Button { id: attack; kind: ButtonControl.Red; icon: "attack_icon"; text: qsTrId("Attack") }
                Button { id: reinforce; icon: "reinforce_icon"; text: qsTrId("Reinforce") }
            }
            Button {
                id: info
                anchors.horizontalCenter: parent.horizontalCenter
                width: 220
                kind: ButtonControl.Plain
                icon: "info"
                text: qsTrId("KvkHowItWorksButton")
            }
        }
    }
}
