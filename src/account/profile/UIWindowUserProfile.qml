import QtQuick
import Client.Account

UIWindowUserProfile {
    id: screen

    cancelSelection: frame.backButton.visible ? frame.backButton : frame.closeButton
    _windowName: frame.titleLabel
    _windowHolder: frame.holder
    _backButton: frame.backButton

    ProfileFrame {
        id: frame
        onCloseClicked: screen.Close()
    }
}
