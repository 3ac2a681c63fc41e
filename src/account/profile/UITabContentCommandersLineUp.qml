pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Commanders
import Client.Ui

UITabContentCommandersLineUp {
    id: panel

    _commanderSlots: places
    _actionButton: action
    _commandersPopup: all
    _note: note
    implicitHeight: note.visible ? note.height : all.y + all.contentHeight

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
    Button {
        id: action
        anchors.horizontalCenter: parent.horizontalCenter
        y: row.y + row.height + 8
        width: 188
    }
    ScrollGrid {
        id: all
        y: action.y + action.height + 12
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
