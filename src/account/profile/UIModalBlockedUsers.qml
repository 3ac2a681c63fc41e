pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Bonuses
import Client.Ui

UIModalBlockedUsers {
    id: panel

    _scrollView: list
    _noUsers: nobody
    implicitHeight: Math.max(160, list.contentHeight)

    Label {
        id: nobody
        anchors.centerIn: parent
        width: panel.width - 48
        tone: Label.SoftInk
        text: qsTrId("BlockedUsersEmpty")
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
    ScrollList {
        id: list
        anchors.fill: parent
        spacing: 0
        delegate: ValueRow {
            width: list.width
            height: 48
        }
    }
}
