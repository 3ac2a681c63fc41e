pragma ComponentBehavior: Bound
import QtQuick
import Client.City
import Client.Ui

UIBuildingStats {
    id: panel

    _title: title
    _statsGroup: stats

    ListHeader {
        id: title
        width: panel.width
    }
    Card {
        y: 48
        width: panel.width
        height: column.height + 8

        Column {
            id: column
            y: 4
            width: parent.width

            RowRepeater {
                id: stats
                ValueRow {
                    width: column.width
                }
            }
        }
    }
}
