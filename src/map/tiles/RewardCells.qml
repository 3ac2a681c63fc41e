pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Ui

Flow {
    id: cells

    readonly property RowRepeater rows: rows

    spacing: 6

    RowRepeater {
        id: rows
        ItemTile {
            width: (cells.width - 4 * cells.spacing) / 5
            height: width
        }
    }
}
