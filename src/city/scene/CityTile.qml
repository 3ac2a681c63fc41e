pragma ComponentBehavior: Bound
import QtQuick
import Client.City
import Client.Ui

UICityTileComponent {
    id: tile

    _buildingImage: building
    _buildingScaffold: scaffold
    _buildingAnimator: animator
    _marks: marks
    _levelHolder: levelPlate
    _upgradeLevelBg: arrow
    _badge: badge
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

        Component {
            id: levelPlate

            Frame {
                id: plate
                x: -width / 2
                y: 4
                width: tile.canUpgrade ? 46 : 28
                height: 20
                frame: "plate"

                Label {
                    x: (plate.width - width + (tile.canUpgrade ? 15 : 0)) / 2
                    height: 20
                    text: tile.level
                    tone: Label.Light
                    font.pixelSize: 13
                    verticalAlignment: Text.AlignVCenter
                }
            }
        }
        Component {
            id: arrow

            SpriteImage {
                x: -18
                y: 6
                width: 16
                height: 16
                sprite: "upgrade_arrow"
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
                y: 25
                tone: Label.Light
                edged: true
                font.pixelSize: 12
                visible: false
            }
        }
        Component {
            id: badge

            CityBadge {
                // Hangs beside the level of the building behind, where it would reach it.
                readonly property point behind: tile.plotBehind
                readonly property bool reachesLevel: y < behind.y + 24 && y + height > behind.y + 4
                x: (reachesLevel ? behind.x + (behind.x > 0 ? -40 : 40) : 0) - width / 2
                y: building.y * 0.8 - height
                sprite: tile.notification
            }
        }
    }
}
