import QtQuick
import Client.Ui

// Hangs over a building where the player can do something.
Frame {
    id: badge

    required property string sprite

    x: -width / 2
    width: 40
    height: 46
    visible: false
    frame: "bubble"
    transformOrigin: Item.Bottom

    SpriteImage {
        x: 6
        y: 5
        width: 28
        height: 28
        sprite: badge.sprite
    }
}
