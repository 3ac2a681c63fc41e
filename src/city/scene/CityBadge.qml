import QtQuick
import Client.Ui

// Hangs over a building that wants something of the player.
Frame {
    readonly property alias icon: icon

    x: -width / 2
    width: 40
    height: 46
    visible: icon.sprite !== ""
    frame: "bubble"
    transformOrigin: Item.Bottom

    SpriteImage {
        id: icon
        x: 6
        y: 5
        width: 28
        height: 28
    }
}
