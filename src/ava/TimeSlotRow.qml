import QtQuick
import Client.Ava
import Client.Ui

UIAvATimeSlot {
    id: slot

    _dateAvailable: date
    _countInfo: info
    _toggle: toggle

    implicitWidth: 360
    implicitHeight: 38

    // The whole row can be tapped.
    CheckBox {
        id: toggle
        y: 3
        width: slot.width
    }
    Label {
        id: date
        x: 42
        width: slot.width - x - info.width - 8
        height: slot.height
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        opacity: toggle.isOn ? 1 : 0.7
        verticalAlignment: Text.AlignVCenter
    }
    Caption {
        id: info
        x: slot.width - width - 4
        height: slot.height
        verticalAlignment: Text.AlignVCenter
    }
}
