pragma ComponentBehavior: Bound
import Client.Commanders
import Client.Ui

UIWindowCommanderPresets {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _scroller: list
    _backButton: frame.closeButton

    PageFrame {
        id: frame

        ScrollList {
            id: list
            x: 16
            y: 36
            width: frame.width - 32
            height: frame.height - 56
            delegate: CommanderPresetRow {}
        }
    }
}
