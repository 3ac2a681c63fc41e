import QtQuick
import Client.Ui

// A picture that slides in whenever it becomes another one.
SpriteImage {
    id: picture

    transform: Translate {
        id: place
    }
    onSpriteChanged: entrance.restart()

    ParallelAnimation {
        id: entrance
        NumberAnimation { target: picture; property: "opacity"; from: 0; to: 1; duration: 250 }
        // qmllint disable
        NumberAnimation { target: place; property: "x"; from: -15; to: 0; duration: 500; easing.type: Easing.OutBack }
        // qmllint enable
    }
}
