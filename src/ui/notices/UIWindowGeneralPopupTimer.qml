import QtQuick
import Client.Ui

UIWindowGeneralPopupTimer {
    hideCurrent: false
    layerPriority: ScreenManager.Popup
    okButton: popup.okButton
    cancelButton: popup.cancelButton
    header: popup.header
    content: popup.content
    timer: countdown

    PopupSheet {
        id: popup

        Title {
            id: countdown
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
