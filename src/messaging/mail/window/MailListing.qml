import Client.Messaging
import Client.Ui

UIMailListingView {
    id: view

    _list: list
    _note: note

    ScrollList {
        id: list
        anchors.fill: parent
        clip: true
        delegate: MailRow {}
    }
    LoadingNote {
        id: note
        anchors.fill: parent
    }
}
