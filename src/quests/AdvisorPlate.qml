import QtQuick
import Client.Ui

// The adviser's portrait, and beside it what the adviser says. Both can be tapped.
Item {
    id: plate

    readonly property ButtonControl portrait: face
    readonly property ButtonControl speech: paper
    default property alias content: words.data

    implicitWidth: 280
    implicitHeight: 48

    ButtonControl {
        id: paper
        x: 22
        width: plate.width - x
        height: plate.height
        frame: "plate"

        Item {
            id: words
            x: 32
            width: paper.width - x - 14
            height: paper.height
        }
    }
    ButtonControl {
        id: face
        width: 48
        height: 48
        frame: ""

        Face {
            anchors.fill: parent
            sprite: face.icon
        }
    }
}
