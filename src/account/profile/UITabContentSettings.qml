import QtQuick
import Client.Account
import Client.Ui

UITabContentSettings {
    id: panel

    _scroller: area
    _doors: doors

    ScrollArea {
        id: area
        anchors.fill: parent

        Grid {
            topPadding: 6
            columns: 3
            columnSpacing: (area.width - 3 * 122) / 2
            rowSpacing: 6

            RowRepeater {
                id: doors
                delegate: MenuDoor {}
            }
        }
    }
}
