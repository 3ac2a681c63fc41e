import QtQuick
import Client.Ui

ToggleControl {
    id: toggle

    implicitWidth: 32 + (text !== "" ? caption.implicitWidth + 8 : 0)
    implicitHeight: 32
    opacity: enabled ? 1 : 0.5

    Frame {
        width: 32
        height: 32
        frame: "field"

        SpriteImage {
            anchors.fill: parent
            anchors.margins: 2
            visible: toggle.isOn
            sprite: "check_dropshadow"
        }
    }

    Label {
        id: caption
        x: 40
        width: toggle.width - x
        height: toggle.height
        text: toggle.text
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
}
