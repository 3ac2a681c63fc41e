import QtQuick
import Client.City
import Client.Ui

UIBuildingScene {
    id: scene

    _ground: ground
    _plot: plot
    _building: building

    property alias room: room.sprite // an interior to show instead of the city

    implicitWidth: 386
    implicitHeight: 184

    Item {
        anchors.fill: parent
        anchors.margins: 3
        clip: true

        Item {
            id: ground

            function inside(position: real, end: real): real {
                return Math.min(0, Math.max(end, position));
            }

            // The building in the middle, unless the land would end within the picture.
            x: inside(parent.width / 2 - plot.x * scale, parent.width - width * scale)
            y: inside(parent.height / 2 - (plot.y + building.y + building.height / 2) * scale,
                      parent.height - height * scale)
            visible: room.sprite === ""
            // Not closer than the player can zoom in, but the land fills the width.
            scale: Math.max(parent.width / Math.max(width, 1),
                            Math.min(1.6, (parent.height - 8) / Math.max(building.height, 1)))
            transformOrigin: Item.TopLeft

            Item {
                id: plot
                CityPicture { id: building }
            }
        }
        SpriteImage {
            id: room
            anchors.fill: parent
            fit: SpriteImage.Cover
        }
    }
    Frame {
        anchors.fill: parent
        frame: "picture"
    }
}
