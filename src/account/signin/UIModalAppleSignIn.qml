import Client.Account

UIModalAppleSignIn {
    id: screen

    hideCurrent: false
    cancelSelection: sheet.closeButton
    _connectButton: sheet.connectButton
    _tos: sheet.terms

    ConnectSheet {
        id: sheet
        title: qsTrId("ConnectToApple")
        icon: "apple_menu_icon"
        onCloseClicked: screen.Close()
    }
}
