import QtQuick
import Client.Alliances
import Client.Ui

UIModalAllianceRecruitment {
    id: panel

    _usersCounter: counter
    _scroller: list
    _note: note

    Label {
        id: counter
        width: panel.width
        tone: Label.SoftInk
        horizontalAlignment: Text.AlignHCenter
    }
    ScrollList {
        id: list
        y: 32
        width: panel.width
        height: panel.height - y
        spacing: 0
        delegate: RecruitRow {}
    }
    LoadingNote {
        id: note
        anchors.fill: list
        nothing: panel.isInvites ? qsTrId("NoInvites") : qsTrId("NoApplications")
    }
}
