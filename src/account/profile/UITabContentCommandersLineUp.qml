pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Commanders
import Client.Ui

UITabContentCommandersLineUp {
    id: panel

    _commanderSlots: places
    _actionButton: action
    _cancelButton: cancel
    _commandersPopup: all
    _note: note
    implicitHeight: note.visible ? note.height : all.y + (all.visible ? all.contentHeight : 0)

    Row {
        id: row
        y: 8
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 8
        visible: !note.visible

        RowRepeater {
            id: places
            delegate: LineUpCommander {}
        }
    }
    Row {
        id: buttons
        y: row.y + row.height + 8
        anchors.horizontalCenter: parent.horizontalCenter
        spacing: 8

        Button {
            id: cancel
            width: 188
            kind: ButtonControl.Plain
            text: qsTrId("Cancel")
        }
        Button {
            id: action
            width: 188
        }
    }
    ScrollGrid {
        id: all
        y: buttons.y + buttons.height + 12
        width: panel.width
        height: panel.height - y
        tileWidth: 104 // room for their names
        tileHeight: 128
        delegate: CommanderTile {
            named: true
        }
    }
    LoadingNote {
        id: note
        width: panel.width
        height: 240
        nothing: qsTrId("ProfileNoCommanders")
    }
}
