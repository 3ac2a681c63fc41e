import QtQuick
import Client.City
import Client.Ui

UIWindowBuildingDetails {
    id: screen

    stacks: true
    cancelSelection: holder.visibleChildren[0]?.backButton ?? frame.closeButton
    _buildingName: frame.titleLabel
    _buildingsStatusHelper: status
    _buildingHolder: holder

    PageFrame {
        id: frame
        content: holder.implicitHeight > 0 ? holder.y + holder.implicitHeight + 20 : most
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
