pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// A card with a few value rows, which C++ fills, under a heading.
Column {
    id: panel

    readonly property UIComponentListHeader header: header
    readonly property RowRepeater rows: rows
    property alias title: header.title
    property alias titleRoom: header.room

    spacing: 6

    ListHeader {
        id: header
        width: panel.width
    }
    Card {
        width: panel.width
        height: column.height + 8
        visible: rows.count > 0

        Column {
            id: column
            y: 4
            width: parent.width

            RowRepeater {
                id: rows
                ValueRow {
                    width: column.width
                    height: 40
                }
            }
        }
    }
}
