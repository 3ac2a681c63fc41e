import QtQuick
import Client.City
import Client.Ui

UIBuildingScene {
    id: scene

    _land: land

    property alias land: land.visible
    property alias room: room.sprite // stands in for the clearing
    readonly property SpriteImage building: building

    implicitWidth: 386
    implicitHeight: 184

    SpriteImage {
        id: land
        anchors.fill: parent
        anchors.margins: 3
        fit: SpriteImage.Cover
    }
    SpriteImage {
        id: room
        anchors.fill: land
        fit: SpriteImage.Cover
    }
    SpriteImage {
        id: building
        x: 36 // its shadow falls to the left, so that the walls are beside the picture's middle
        y: 8
        width: scene.width - 16
        height: scene.height - 16
    }
    Frame {
        anchors.fill: parent
        frame: "picture"
    }
}
