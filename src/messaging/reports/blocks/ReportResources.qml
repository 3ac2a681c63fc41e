pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Messaging
import Client.Ui

UIReportComponentResources {
    id: block

    _header: header
    _resources: resources

    implicitWidth: 360
    implicitHeight: header.height + cells.height + 10

    ListHeader {
        id: header
        width: block.width
    }
    Row {
        id: cells
        y: header.height + 8
        width: block.width
        spacing: 6

        RowRepeater {
            id: resources
            ItemTile {
                width: (cells.width - 4 * cells.spacing) / 5
                height: 76
            }
        }
    }
}
