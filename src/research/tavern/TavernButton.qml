import Client.Research
import Client.Ui

UITavernButton {
    _button: button
    _timer: button.label
    _freeIndicator: button.badge

    EdgeButton {
        id: button
        icon: "tavern"
    }
}
