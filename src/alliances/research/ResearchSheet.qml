import QtQuick
import Client.Ui

// A window as high as its content, which scrolls if there is less room.
WindowFrame {
    id: frame

    property real room
    default property alias content: area.content

    height: Math.min(room, area.contentHeight + 64)

    ScrollArea {
        id: area
        x: 20
        y: 38
        width: frame.width - 40
        height: frame.height - 64
        spacing: 12
    }
}
