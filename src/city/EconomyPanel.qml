import QtQuick
import Client.City
import Client.Ui

UIComponentResourceEconomy {
    id: economy

    _header: panel.header
    _rows: panel.rows

    implicitHeight: panel.height

    RowsPanel {
        id: panel
        width: economy.width
    }
}
