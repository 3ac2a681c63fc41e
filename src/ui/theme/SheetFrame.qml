import QtQuick
import Client.Ui

// The frame of a small window in the middle of the screen. What it holds stands in one column, and makes it as high as it
// needs to be.
WindowFrame {
    id: sheet

    default property alias content: column.data
    property alias spacing: column.spacing
    readonly property alias inner: column.width // the width of what it holds

    anchors.centerIn: parent
    width: parent.width - 24
    height: column.height + 72

    Column {
        id: column
        x: 22
        y: 42
        width: sheet.width - 44
        spacing: 12
    }
}
