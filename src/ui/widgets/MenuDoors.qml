import QtQuick
import Client.Ui

// MenuDoors, three in a line, with their names in one font size.
Grid {
    width: parent ? parent.width : 0
    topPadding: 6
    columns: 3
    columnSpacing: 8
    rowSpacing: 6

    SameTextSize {}
}
