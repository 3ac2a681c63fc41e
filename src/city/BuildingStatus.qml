import Client.City
import Client.Ui

UIBuildingsStatusHelper {
    id: status

    _buildingImage: building
    _buildingLevelText: level
    _buildingInfoButton: info
    _upgradeButton: upgrade

    implicitHeight: 208

    SpriteImage {
        id: building
        width: 220
        height: status.height
    }
    Label {
        id: level
        x: 232
        y: 60
        width: status.width - x
    }
    RoundButton {
        id: info
        x: status.width - width
        kind: ButtonControl.Blue
        icon: "info"
    }
    Button {
        id: upgrade
        x: 232
        y: 100
        width: status.width - x
        kind: ButtonControl.Green
        text: qsTrId("Upgrade")
    }
}
