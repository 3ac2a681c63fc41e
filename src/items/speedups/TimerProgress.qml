import QtQuick
import Client.Items
import Client.Ui

UIComponentTimerProgress {
    id: progress

    _slider: bar
    _sliderDescription: description
    _actionButton: action
    _icon: icon
    implicitWidth: 360
    implicitHeight: 56

    SpriteImage {
        id: icon
        y: (progress.height - height) / 2
        width: 40
        height: 40
    }
    Label {
        id: description
        x: 48
        y: 4
        width: bar.width
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
    }
    ProgressBar {
        id: bar
        x: 48
        y: 30
        width: (action.visible ? action.x - 8 : progress.width) - x
        kind: ProgressBarControl.Blue
    }
    Button {
        id: action
        x: progress.width - width
        y: (progress.height - height) / 2
        width: 104
    }
}
