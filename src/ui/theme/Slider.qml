import Client.Ui

SliderControl {
    id: slider

    readonly property real knob: (width - height) * fillAmount
    readonly property real end: height / 2 - 8 // the bar ends where the middle of the knob does

    implicitWidth: 200
    implicitHeight: 44
    opacity: enabled ? 1 : 0.5

    Frame {
        x: slider.end
        y: (slider.height - height) / 2
        width: slider.width - 2 * x
        height: 16
        frame: "bar"

        Frame {
            x: 2
            y: 2
            width: slider.knob + 12
            visible: slider.knob > 0
            height: 12
            frame: slider.fill
        }
    }
    Frame {
        x: slider.knob + 4
        y: 4
        width: slider.height - 8
        height: width
        frame: "knob"
    }
}
