import QtQuick
import Client.Map

TouchHandler {
    _grid: grid

    objectName: "Kingdom"
    anchors.fill: parent
    z: -1 // it is added to the scene after the items that cover it
    visible: false

    KingdomGridHandler {
        id: grid
        _scenery: scenery
        _plates: plates
        _plate: Component {
            KingdomPlaque {}
        }
        _highlight: highlight

        Item {
            id: highlight
            opacity: 0

            // A square that lies on the ground.
            Rectangle {
                x: -136
                y: -136
                width: 272
                height: 272
                radius: 24
                color: "#5000e1f0"
                border.width: 12
                border.color: "#c0a0ffff"
                transform: [
                    Rotation { origin.x: 136; origin.y: 136; angle: 45 },
                    Scale { origin.x: 136; origin.y: 136; yScale: 0.5 }
                ]
            }
        }
        KingdomScenery {
            id: scenery
            z: 1
        }
        Item {
            id: plates
            z: 2
        }
    }
}
