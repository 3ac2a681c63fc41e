import Client.Account

UIModalGooglePlayConnect {
    id: screen

    hideCurrent: false
    cancelSelection: sheet.closeButton
    _connectButton: sheet.connectButton
    _tos: sheet.terms

    ConnectSheet {
        id: sheet
        title: qsTrId("ConnectToGooglePlay")
        icon: "gp_menu_icon"
        onCloseClicked: screen.Close()
    }
}
