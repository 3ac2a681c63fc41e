import Client.Ava
import Client.Ui

UIAvAHospitalButton {
    _button: button

    EdgeButton {
        id: button
        icon: "ava_heal_troops"
    }
}
