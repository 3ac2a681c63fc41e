import QtQuick
import Client.Ui

// The frame of a small window in the middle of the screen. Its children form one column, which determines its height and
// scrolls if there is less room.
WindowFrame {
    id: sheet

    default property alias content: area.content
    property alias spacing: area.spacing
    readonly property alias inner: area.width // the width of its content

    anchors.centerIn: parent
    width: parent.width - 24
    height: Math.min(area.contentHeight + 72, parent.height - 64)

    ScrollArea {
        id: area
        x: 22
        y: 42
        width: sheet.width - 44
        height: sheet.height - 72
        spacing: 12
        clip: interactive
    }
}
