import QtQuick
import Client.Ui

// One of several exclusive options. The chosen one has a check mark, which is clearer than colour alone.
ToggleControl {
    id: choice

    implicitWidth: 384
    implicitHeight: 44
    frame: isOn ? "tile-gold" : enabled ? "tile-plain" : "tile-off"
    oneOfMany: true

    Label {
        x: 16
        width: parent.width - 64
        height: parent.height
        text: choice.text
        tone: Label.Light
        edged: true
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    SpriteImage {
        x: parent.width - 42
        y: 8
        width: 28
        height: 28
        sprite: choice.isOn ? "check_dropshadow" : choice.icon
    }
}
