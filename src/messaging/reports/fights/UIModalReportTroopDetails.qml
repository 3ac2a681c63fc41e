pragma ComponentBehavior: Bound
import Client.Messaging
import Client.Ui

UIModalReportTroopDetails {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    _tabs: tabs
    _members: members

    PageFrame {
        id: frame
        title: qsTrId("BattleDetailsMessageButton")
        onCloseClicked: screen.Close()

        TabBar {
            id: tabs
            x: 20
            y: 40
            width: frame.width - 40
        }
        ScrollList {
            id: members
            x: 20
            y: tabs.visible ? 92 : 40
            width: frame.width - 40
            height: frame.height - y - 20
            delegate: ReportMember {}
        }
    }
}
