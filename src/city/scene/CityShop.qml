pragma ComponentBehavior: Bound
import QtQuick
import Client.City
import Client.Ui

UICityShopComponent {
    id: shop

    _buildingImage: building
    _marks: marks
    _badge: badge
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
        Component {
            id: badge

            CityBadge {
                y: building.y * 0.8 - height
                sprite: shop.notification
            }
        }
    }
}
