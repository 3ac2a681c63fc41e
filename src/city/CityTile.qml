import QtQuick
import Client.City
import Client.Ui

UICityTileComponent {
    _buildingImage: building
    _buildingScaffold: scaffold
    _levelHolder: levelPlate
    _buildingLevel: level
    _highlightTileHolder: highlight

    Rectangle {
        id: highlight
        x: -49
        y: -44
        width: 98
        height: 88
        radius: 14
        visible: false
        color: "#50ffe890"
        border.color: "#ffe9a0"
        border.width: 4
        // Lies on the ground, which is seen at an angle.
        transform: [
            Rotation { origin.x: 49; origin.y: 44; angle: 28.6 },
            Scale { origin.x: 49; origin.y: 44; yScale: 0.67 }
        ]
    }
    CityPicture { id: building }
    CityPicture {
        id: scaffold
        sprite: "scaffold"
        visible: false
    }
    Frame {
        id: levelPlate
        x: -14
        y: 26
        width: 28
        height: 20
        frame: "plate"
        visible: false

        Label {
            id: level
            anchors.centerIn: parent
            tone: Label.Light
            font.pixelSize: 13
        }
    }
}
