pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// Snow that falls in front of a window while it is visible.
Item {
    id: sky

    clip: true

    Repeater {
        model: sky.visible ? 28 : 0

        SpriteImage {
            id: flake

            required property int index
            readonly property real near: index * 0.618 % 1 // near flakes are larger and faster

            x: index * 0.4142 % 1 * sky.width
            width: 6 + 8 * near
            height: width
            visible: y !== 0 // hidden until it starts to fall
            opacity: 0.5 + 0.4 * near
            sprite: "smoke"

            SequentialAnimation on y {
                loops: Animation.Infinite

                PauseAnimation { duration: flake.index * 270 }
                NumberAnimation {
                    from: -20
                    to: sky.height + 20
                    duration: 9000 - 3500 * flake.near
                }
            }
        }
    }
}
