pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.Ui

UIModalManageAlliance {
    id: panel

    _recruitment: recruitment
    _togglesGroup: choices
    _openApplicants: applications
    _applicationsRedDot: waiting
    _openInvites: invitations
    _openOtherAlliances: others
    _leaveAlliance: leave
    implicitHeight: area.contentHeight

    ScrollArea {
        id: area
        anchors.fill: parent

        Column {
            id: recruitment
            width: area.width
            spacing: 8

            ListHeader {
                width: parent.width
                title: qsTrId("AllianceRecruitmentTitle")
            }
            RowRepeater {
                id: choices
                delegate: ChoiceRow {
                    width: recruitment.width
                }
            }
            Button {
                id: applications
                width: parent.width
                text: qsTrId("AllianceViewApplicantsTitle")

                RedDot {
                    id: waiting
                    x: parent.width - width - 12
                    y: 11
                }
            }
            Button {
                id: invitations
                width: parent.width
                text: qsTrId("AllianceViewInvitesTitle")
            }
            Item {
                width: 1
                height: 8
            }
        }
        Button {
            id: others
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("OtherAlliances")
        }
        Button {
            id: leave
            width: area.width
            kind: ButtonControl.Red
            text: qsTrId("LeaveAlliance")
        }
    }
}
