import Client.Alliances
import Client.Ui

UIWindowAlliance {
    id: screen

    cancelSelection: frame.backButton.visible ? frame.backButton : frame.closeButton
    _windowName: frame.titleLabel
    _windowHolder: frame.holder
    _backButton: frame.backButton

    PanelFrame {
        id: frame
        onCloseClicked: screen.Close()
    }
}
