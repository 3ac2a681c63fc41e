import Client.Bonuses
import Client.City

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
