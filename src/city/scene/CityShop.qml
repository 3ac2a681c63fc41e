import QtQuick
import Client.City
import Client.Ui

UICityShopComponent {
    _buildingImage: building
    _marks: marks
    _notification: badge.icon
    _buildingName: name

    CityPicture { id: building }
    Item {
        id: marks

        Component {
            id: name

            Label {
                x: -width / 2
                y: 26
                tone: Label.Light
                edged: true
                font.pixelSize: 12
                visible: false
            }
        }
        CityBadge {
            id: badge
            y: building.y * 0.8 - height
        }
    }
}
