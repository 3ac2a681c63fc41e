import QtQuick
import Client.Alliances
import Client.Events
import Client.Ui

UIModalEventMemberListing {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _list: list

    WindowFrame {
        id: frame
        x: 12
        y: 40
        width: screen.width - 24
        height: screen.height - 64
        title: qsTrId("Members")
        onCloseClicked: screen.Close()

        ScrollList {
            id: list
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - y - 20
            spacing: 0
            delegate: PlayerRow {}
        }
    }
}
