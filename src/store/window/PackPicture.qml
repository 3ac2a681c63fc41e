import QtQuick
import Client.Ui

// What an offer looks like, darker below, where its title stands. What is sold stands at the right.
Item {
    id: picture

    readonly property alias art: art
    clip: true

    SpriteImage {
        id: art
        x: picture.width - width
        width: Math.max(picture.width, height * 8 / 3)
        height: picture.height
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
