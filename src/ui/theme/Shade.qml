import QtQuick
import Client.Ui

// Darkens the left part of a picture, to keep texts on it readable.
Rectangle {
    width: parent.width * 0.75
    height: parent.height
    gradient: Gradient {
        orientation: Gradient.Horizontal
        GradientStop {
            position: 0
            color: Qt.rgba(Theme.edge.r, Theme.edge.g, Theme.edge.b, 0.75)
        }
        GradientStop {
            position: 0.45
            color: Qt.rgba(Theme.edge.r, Theme.edge.g, Theme.edge.b, 0.6)
        }
        GradientStop {
            position: 1
            color: "transparent"
        }
    }
}
