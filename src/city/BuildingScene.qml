import QtQuick
import Client.Ui

// A building as it is painted, on a clearing outside the walls.
Item {
    id: scene

    property alias land: land.visible
    readonly property SpriteImage building: building

    implicitWidth: 386
    implicitHeight: 184

    SpriteImage {
        id: land
        anchors.fill: parent
        anchors.margins: 3
        sprite: "land_1_0"
        fit: SpriteImage.Cover
    }
    SpriteImage {
        id: building
        x: 8
        y: 8
        width: scene.width - 16
        height: scene.height - 16
    }
    Frame {
        anchors.fill: parent
        frame: "picture"
    }
}
