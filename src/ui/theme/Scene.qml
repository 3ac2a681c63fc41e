import QtQuick
import Client.Ui

// A framed picture; its children appear in front of it.
Frame {
    readonly property SpriteImage picture: picture
    property alias sprite: picture.sprite
    default property alias content: inside.data

    frame: "picture"

    Item {
        id: inside
        anchors.fill: parent
        anchors.margins: 5
        clip: true

        SpriteImage {
            id: picture
            anchors.fill: parent
            fit: SpriteImage.Cover
        }
    }
}
