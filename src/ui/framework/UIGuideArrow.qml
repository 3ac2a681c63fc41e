import QtQuick
import Client.Ui

UIGuideArrow {
    id: arrow
    width: 64
    height: 80
    visible: false

    SpriteImage {
        width: 64
        height: 64
        rotation: arrow.pointsUp ? 180 : 0
        sprite: "guide_arrow"

        SequentialAnimation on y {
            running: arrow.visible
            loops: Animation.Infinite
            NumberAnimation { from: 0; to: 16; duration: 400 }
            NumberAnimation { from: 16; to: 0; duration: 400 }
        }
    }
}
