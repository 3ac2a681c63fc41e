import Client.City
import Client.Ui

UIDemolishBuildingButton {
    _button: button
    implicitWidth: button.implicitWidth
    implicitHeight: button.implicitHeight

    Button {
        id: button
        width: parent.width
        kind: ButtonControl.Red
        text: qsTrId("Demolish")
    }
}
