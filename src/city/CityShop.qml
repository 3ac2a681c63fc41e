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

        Frame {
            x: -width / 2
            y: 26
            width: name.implicitWidth + 20
            height: 20
            frame: "plate"

            Label {
                id: name
                anchors.centerIn: parent
                tone: Label.Light
                font.pixelSize: 13
            }
        }
        CityBadge {
            id: badge
            y: building.y * 0.8 - height
        }
    }
}
