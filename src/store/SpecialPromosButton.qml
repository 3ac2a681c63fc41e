import Client.Store
import Client.Ui

UIComponentSpecialPromosButton {
    _button: button
    _label: button.label

    EdgeButton {
        id: button
    }
}
