import Client.Ui

// Somebody's portrait, framed alike wherever a person is pictured.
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
