import QtQuick
import Client.City
import Client.Ui

UIWindowBuildingDetails {
    id: screen

    cancelSelection: frame.closeButton
    _buildingName: frame.titleLabel
    _buildingsStatusHelper: status
    _buildingHolder: holder

    WindowFrame {
        id: frame

        readonly property real most: screen.height - 64

        x: 12
        y: 40
        width: screen.width - 24
        height: holder.implicitHeight > 0 ? Math.min(most, holder.y + holder.implicitHeight + 20) : most
        onCloseClicked: screen.Close()

        BuildingStatus {
            id: status
            x: 20
            y: 36
            width: frame.width - 40
        }
        Item {
            id: holder
            x: 20
            y: status.y + status.height + 12
            width: frame.width - 40
            height: frame.height - y - 20
        }
    }
}
