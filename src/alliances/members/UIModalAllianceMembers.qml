import Client.Alliances
import Client.Ui

UIModalAllianceMembers {
    id: screen

    hideCurrent: false
    stacks: true
    cancelSelection: frame.closeButton
    _members: members

    PageFrame {
        id: frame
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
