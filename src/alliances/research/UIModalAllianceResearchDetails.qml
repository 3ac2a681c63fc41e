import QtQuick
import Client.Alliances
import Client.Bonuses
import Client.Ui

UIModalAllianceResearchDetails {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _icon: head.icon
    _description: head.description
    _recommendButton: head.recommend
    _requirementsPanel: requirements
    _requirements: requirements.rows
    _donate: donate
    _start: start
    _bonuses: bonuses
    _inProgress: progress

    ResearchSheet {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        room: screen.height - 64
        onCloseClicked: screen.Close()

        ResearchHead {
            id: head
            width: parent.width
        }
        RowsPanel {
            id: requirements
            width: parent.width
            title: qsTrId("UpgradeRequirementsTitle")
        }
        DonatePanel {
            id: donate
            width: parent.width
        }
        ResearchCosts {
            id: start
            width: parent.width
        }
        ResearchBonuses {
            id: bonuses
            width: parent.width
        }
        Countdown {
            id: progress
            width: parent.width
            tone: Label.SoftInk
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
