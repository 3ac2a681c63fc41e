import QtQuick
import Client.Ui

// The frame of a PanelWindow: a title, the way back, and the sheet for one panel at a time.
WindowFrame {
    id: frame

    readonly property ButtonControl backButton: back
    readonly property Item holder: holder

    x: 12
    y: 40
    width: parent.width - 24
    height: parent.height - 64

    RoundButton {
        id: back
        x: -8
        y: -12
        width: 40
        height: 40
        icon: "back"
    }
    Item {
        id: holder
        x: 20
        y: 36
        width: frame.width - 40
        height: frame.height - y - 20
    }
}
