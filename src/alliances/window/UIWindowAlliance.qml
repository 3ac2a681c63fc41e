import QtQuick
import Client.Alliances
import Client.Ui

UIWindowAlliance {
    id: screen

    cancelSelection: back.visible ? back : frame.closeButton
    _windowName: frame.titleLabel
    _windowHolder: holder
    _backButton: back

    WindowFrame {
        id: frame
        x: 12
        y: 40
        width: screen.width - 24
        height: screen.height - 64
        onCloseClicked: screen.Close()

        RoundButton {
            id: back
            x: -8
            y: -12
            width: 40
            height: 40
            icon: "back"
        }
        Item {
            id: holder
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - y - 20
        }
    }
}
