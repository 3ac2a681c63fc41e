import QtQuick
import Client.Ui

ToggleControl {
    id: toggle

    implicitWidth: 60
    implicitHeight: 32
    frame: isOn ? "switch-on" : "switch-off"
    opacity: enabled ? 1 : 0.5

    Frame {
        x: toggle.isOn ? toggle.width - width - 1 : 1
        y: 1
        width: toggle.height - 2
        height: width
        frame: "knob"

        Behavior on x {
            NumberAnimation {
                duration: 120
            }
        }
    }
}
