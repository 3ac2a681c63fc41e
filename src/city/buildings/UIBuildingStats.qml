import Client.Bonuses
import Client.City

UIBuildingStats {
    id: building

    _title: panel.header
    _statsGroup: panel.rows
    implicitHeight: panel.height

    RowsPanel {
        id: panel
        width: building.width
    }
}
