import QtQuick
import Client.Ui

// The picture of an offer, darker at the bottom, behind the title. If it is too narrow for all of
// it, the left side is cut off, because the goods are painted at the right.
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
