import QtQuick
import Client.Ui

// What an offer looks like, darker below, where its title stands.
Item {
    id: picture

    readonly property alias art: art
    clip: true

    SpriteImage {
        id: art
        anchors.fill: parent
        fit: SpriteImage.Cover
    }
    Rectangle {
        y: picture.height - height
        width: picture.width
        height: 72
        gradient: Gradient {
            GradientStop {
                position: 0
                color: "transparent"
            }
            GradientStop {
                position: 1
                color: Theme.edge
            }
        }
    }
}
