pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// The types of troops that one is strong or weak against.
Row {
    id: opponents

    property alias text: caption.text
    property var sprites: []
    property color tint: "transparent" // leaves the icons their own colours

    spacing: 4
    visible: sprites.length > 0

    Caption {
        id: caption
        height: 28
        tone: Label.Ink
        verticalAlignment: Text.AlignVCenter
    }
    Repeater {
        model: opponents.sprites

        delegate: Component {
            SpriteImage {
                required property string modelData
                width: 28
                height: 28
                sprite: modelData
                tint: opponents.tint
            }
        }
    }
}
