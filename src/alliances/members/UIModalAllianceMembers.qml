import QtQuick
import Client.Alliances
import Client.Ui

UIModalAllianceMembers {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _members: members

    WindowFrame {
        id: frame
        x: 12
        y: 40
        width: screen.width - 24
        height: screen.height - 64
        title: qsTrId("Members")
        onCloseClicked: screen.Close()

        MembersPanel {
            id: members
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - y - 20
        }
    }
}
