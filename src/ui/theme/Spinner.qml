import QtQuick
import Client.Ui

// Turns while something is awaited.
SpriteImage {
    id: spinner
    sprite: "spinner"

    RotationAnimation on rotation {
        running: spinner.visible
        from: 0
        to: 360
        duration: 1200
        loops: Animation.Infinite
    }
}
