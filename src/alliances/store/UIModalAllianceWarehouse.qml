pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.Ui

UIModalAllianceWarehouse {
    id: panel

    _stocks: stocks
    _infoButton: info
    implicitHeight: rows.height + info.height + 12

    Column {
        id: rows
        width: panel.width
        spacing: 8

        RowRepeater {
            id: stocks
            StockRow {
                width: panel.width
            }
        }
    }
    RoundButton {
        id: info
        x: panel.width - width
        y: panel.height - height
        width: 44
        height: 44
        icon: "info"
    }
}
