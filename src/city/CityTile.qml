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
        x: -52
        y: -52
        width: 104
        height: 104
        radius: 24
        visible: false
        color: "#50ffe890"
        border.color: "#ffe9a0"
        border.width: 4
        // Lies on the ground, which is seen at an angle.
        transform: [
            Rotation { origin.x: 52; origin.y: 52; angle: -28 },
            Scale { origin.x: 52; origin.y: 52; yScale: 0.67 }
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
