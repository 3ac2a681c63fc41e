pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Ui

Grid {
    id: cells

    readonly property RowRepeater tiles: tiles

    columns: Math.max(5, Math.floor(width / 83)) // more on tablets, which are wide but low
    spacing: 6

    RowRepeater {
        id: tiles
        ItemTile {
            width: (cells.width - (cells.columns - 1) * cells.spacing) / cells.columns
            height: width
        }
    }
}
