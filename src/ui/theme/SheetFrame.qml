import QtQuick
import Client.Ui

// The frame of a small window in the middle of the screen. Its children form one column, which determines its height.
WindowFrame {
    id: sheet

    default property alias content: column.data
    property alias spacing: column.spacing
    readonly property alias inner: column.width // the width of its content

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
