import QtQuick
import Client.Messaging
import Client.Ui

UIMailListingView {
    id: view

    _list: list
    _noMessages: empty
    _spinner: spinner

    ScrollList {
        id: list
        anchors.fill: parent
        clip: true
        delegate: MailRow {}
    }
    Paragraph {
        id: empty
        anchors.centerIn: parent
        width: parent.width - 48
        text: qsTrId("InventoryEmpty")
        tone: Label.SoftInk
        horizontalAlignment: Text.AlignHCenter
    }
    Spinner {
        id: spinner
        anchors.centerIn: parent
        width: 48
        height: 48
    }
}
