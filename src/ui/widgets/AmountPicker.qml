import QtQuick
import Client.Ui

AmountControl {
    id: picker

    slider: slider
    inputField: field
    addButton: more
    substractButton: less

    implicitWidth: 384
    implicitHeight: 48

    RoundButton {
        id: less
        y: 4
        width: 40
        height: 40
        kind: ButtonControl.Plain
        icon: "minus"
    }
    Slider {
        id: slider
        x: 48
        y: 2
        width: more.x - 56
    }
    RoundButton {
        id: more
        x: field.x - 48
        y: 4
        width: 40
        height: 40
        kind: ButtonControl.Plain
        icon: "plus"
    }
    InputField {
        id: field
        x: picker.width - width
        y: 2
        width: Math.max(88, widest.advanceWidth + 28)
        height: 44
        content: InputFieldControl.Number

        TextMetrics {
            id: widest
            font: Theme.textFont
            text: slider.maximum.toLocaleString(Qt.locale(), "f", 0)
        }
    }
}
