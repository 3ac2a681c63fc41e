import QtQuick
import Client.Ui

// The frame of a PanelWindow: a title, a back button, and room for one panel, as high as the panel needs.
PageFrame {
    id: frame

    readonly property ButtonControl backButton: back
    readonly property Item holder: holder

    content: holder.implicitHeight > 0 ? holder.y + holder.implicitHeight + 20 : most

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
