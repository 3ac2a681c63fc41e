import QtQuick
import Client.Ui

// One of several things of which one holds. A mark beside its words tells more than its colour.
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
