pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Messaging
import Client.Ui

UIReportComponentItems {
    id: block

    _header: header
    _tiles: tiles

    implicitWidth: 360
    implicitHeight: header.height + cells.height + 10

    ListHeader {
        id: header
        width: block.width
    }
    Flow {
        id: cells
        y: header.height + 8
        width: block.width
        spacing: 6

        RowRepeater {
            id: tiles
            ItemTile {
                width: (cells.width - 3 * cells.spacing) / 4
                height: 130
                nameLines: 3
            }
        }
    }
}
