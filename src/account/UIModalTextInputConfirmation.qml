import Client.Account
import Client.Ui

UIModalTextInputConfirmation {
    hideCurrent: false
    layerPriority: ScreenManager.Popup
    cancelSelection: popup.cancelButton
    _okButton: popup.okButton
    _cancelButton: popup.cancelButton
    _title: popup.header
    _description: popup.content
    _inputField: field

    PopupSheet {
        id: popup
        okKind: ButtonControl.Red
        okText: qsTrId("Ok")
        cancelText: qsTrId("Cancel")

        InputField {
            id: field
            width: parent.width
        }
    }
}
