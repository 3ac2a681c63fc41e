import QtQuick
import Client.Ui

// Stands below times to choose from, and in line with them.
UIComponentUtcTime {
    _utcTime: time
    implicitWidth: time.x + time.implicitWidth
    implicitHeight: 26

    SpriteImage {
        x: 5
        y: 6
        width: 20
        height: 20
        sprite: "time"
    }
    Caption {
        id: time
        x: 42
        y: 6
    }
}
