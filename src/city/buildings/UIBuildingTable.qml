import QtQuick
import Client.City
import Client.Ui

UIBuildingTable {
    id: panel

    _description: description
    _table: table

    Paragraph {
        id: description
        width: panel.width
        horizontalAlignment: Text.AlignHCenter
    }
    StatTableView {
        id: table
        y: description.height + 10
        width: panel.width
        height: panel.height - y
    }
}
