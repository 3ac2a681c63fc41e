import Client.Ui

UIWindowGeneralPopup {
    hideCurrent: false
    layerPriority: ScreenManager.Popup
    okButton: popup.okButton
    cancelButton: popup.cancelButton
    header: popup.header
    content: popup.content

    PopupSheet {
        id: popup
    }
}
