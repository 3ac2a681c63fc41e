import QtQuick
import Client.City
import Client.Ui

UICityTileComponent {
    _buildingImage: building
    _buildingScaffold: scaffold
    _buildingAnimator: animator
    _marks: marks
    _levelHolder: levelPlate
    _buildingLevel: level
    _upgradeLevelBg: arrow
    _notification: badge.icon
    _buildingName: name
    _buildHolder: sign
    _highlightTileHolder: highlight

    Component {
        id: highlight

        Rectangle {
            x: -49
            y: -44
            z: -1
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
    }
    CityPicture { id: building }
    Component {
        id: scaffold

        CityPicture {
            sprite: "scaffold"
            visible: false
        }
    }
    BuildingAnimator {
        id: animator
        z: 1
    }
    Item {
        id: marks

        Frame {
            id: levelPlate
            x: -width / 2
            y: 4
            width: arrow.visible ? 46 : 28
            height: 20
            frame: "plate"
            visible: false

            SpriteImage {
                id: arrow
                x: 5
                y: 2
                width: 16
                height: 16
                sprite: "upgrade_arrow"
                visible: false
            }
            Label {
                id: level
                x: (levelPlate.width - width + (arrow.visible ? 15 : 0)) / 2
                height: 20
                tone: Label.Light
                font.pixelSize: 13
                verticalAlignment: Text.AlignVCenter
            }
        }
        Component {
            id: sign

            Frame {
                x: -16
                y: -16
                width: 32
                height: 32
                frame: "round-green"
                visible: false

                SpriteImage {
                    x: 7
                    y: 6
                    width: 18
                    height: 18
                    sprite: "plus"
                }
            }
        }
        Component {
            id: name

            Label {
                x: -width / 2
                y: 44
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
