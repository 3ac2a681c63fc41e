import Client.City
import Client.Ui

UIBuildingStats {
    id: building

    _title: panel.header
    _statsGroup: panel.rows

    RowsPanel {
        id: panel
        width: building.width
    }
}
