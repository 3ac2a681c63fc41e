import QtQuick
import Client.Map
import Client.Ui

UIModalWonder {
    id: panel

    _head: head
    _owner: owner
    _status: status
    _open: open
    _scout: scout
    _rally: rally
    _attack: attack
    _reinforce: reinforce
    _infoButton: info

    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
        spacing: 12

        TileHead { id: head; width: parent.width }
        Countdown {
            id: status
            width: parent.width
            visible: text !== ""
            tone: Label.Missing
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: owner
            width: parent.width
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 8

            Button { id: open; width: 240; kind: ButtonControl.Plain; icon: "superWonderEvent" }
            RoundButton { id: info; icon: "info" }
        }
        ButtonGrid {
            width: parent.width

            Button { id: scout; kind: ButtonControl.Plain; icon: "scout_icon"; text: qsTrId("ScoutButton") }
            Button { id: rally; icon: "rally_icon"; text: qsTrId("Rally") }
            Button { id: attack; kind: ButtonControl.Red; icon: "attack_icon"; text: qsTrId("Attack") }
            Button { id: reinforce; icon: "reinforce_icon"; text: qsTrId("Reinforce") }
        }
    }
}
