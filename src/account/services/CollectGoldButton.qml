import Client.Account
import Client.Ui

UICollectGoldButton {
    _button: button
    timer: button.label

    EdgeButton {
        id: button
        kind: ButtonControl.Gold
        icon: "gold_l"
    }
}
