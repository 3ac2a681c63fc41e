import Client.Ui

// A person's portrait, in the same frame everywhere.
Frame {
    readonly property SpriteImage picture: portrait
    property alias sprite: portrait.sprite

    implicitWidth: 48
    implicitHeight: 48
    visible: sprite !== ""
    frame: "picture"

    SpriteImage {
        id: portrait
        anchors.fill: parent
        anchors.margins: 4
    }
}
