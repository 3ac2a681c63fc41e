import Client.Marches
import Client.Ui

UIComponentResourceSlider {
    id: row

    _icon: icon
    _title: title
    _owned: owned
    _slider: amount

    implicitHeight: 76
    opacity: enabled ? 1 : 0.5

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 8
        y: 14
        width: 48
        height: 48
    }
    Label {
        id: title
        x: 66
        y: 4
    }
    Caption {
        id: owned
        x: row.width - implicitWidth - 12
        y: 7
    }
    AmountPicker {
        id: amount
        x: 64
        y: 26
        width: row.width - 74
    }
}
