import Client.Ui

SliderControl {
    id: slider

    readonly property real knob: (width - height) * fillAmount

    implicitWidth: 200
    implicitHeight: 44
    opacity: enabled ? 1 : 0.5

    Frame {
        y: (slider.height - height) / 2
        width: slider.width
        height: 16
        frame: "bar"

        Frame {
            x: 2
            y: 2
            width: slider.knob + slider.height / 2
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
