import Client.Ui

// The frame of a window that fills the page, or as much of it as its content needs.
WindowFrame {
    readonly property real most: parent.height - 64
    property real content: most

    x: 12
    y: 40
    width: parent.width - 24
    height: Math.min(most, Math.max(130, content))
}
