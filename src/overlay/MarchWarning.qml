pragma ComponentBehavior: Bound
import QtQuick
import Client.Overlay
import Client.Ui

// A glow along the four edges while armies are on their way to the player.
IncomingMarchFrame {
    id: warning

    _frame: Component {
        Item {
            id: glowing

            readonly property color near: Qt.alpha(warning.isHostile ? Theme.missing : Theme.friendly, 0.7)
            readonly property color far: Qt.alpha(near, 0)

            width: warning.width
            height: warning.height

            Repeater {
                model: 4 // left, top, right, bottom

                Rectangle {
                    id: glow
                    required property int index
                    readonly property bool isUpright: index % 2 === 0

                    x: index === 2 ? glowing.width - width : 0
                    y: index === 3 ? glowing.height - height : 0
                    width: isUpright ? 40 : glowing.width
                    height: isUpright ? glowing.height : 40
                    gradient: Gradient {
                        orientation: glow.isUpright ? Gradient.Horizontal : Gradient.Vertical
                        GradientStop { position: 0; color: glow.index < 2 ? glowing.near : glowing.far }
                        GradientStop { position: 1; color: glow.index < 2 ? glowing.far : glowing.near }
                    }
                }
            }
        }
    }
}
