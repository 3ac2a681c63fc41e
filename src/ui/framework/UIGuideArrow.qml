import QtQuick
import Client.Ui

Item {
    id: arrow
    width: 64
    height: 80
    visible: false
    transformOrigin: Item.Bottom // its tip

    SpriteImage {
        width: 64
        height: 64
        sprite: "guide_arrow"

        SequentialAnimation on y {
            running: arrow.visible
            loops: Animation.Infinite
            NumberAnimation { from: 0; to: 16; duration: 400 }
            NumberAnimation { from: 16; to: 0; duration: 400 }
        }
    }
}
