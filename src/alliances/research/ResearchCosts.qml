import QtQuick
import Client.Alliances
import Client.Ui

UIComponentAllianceResearchResources {
    id: panel

    _listings: costs
    _researchButton: start
    _researchTime: start.priceLabel
    _neededRank: rank

    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
        spacing: 8

        ListHeader {
            width: parent.width
            title: qsTrId("AllianceWarehouseTooltipTitle")
            visible: costs.count > 0
        }
        Flow {
            width: parent.width
            spacing: 6

            RowRepeater {
                id: costs
                delegate: ResearchItem {}
            }
        }
        PriceButton {
            id: start
            width: parent.width
            kind: ButtonControl.Green
            text: qsTrId("DailyQuestStartButton")
            priceIcon: "time"
            sound: ButtonControl.StartBuilding
        }
        Caption {
            id: rank
            width: parent.width
            text: qsTrId("AllianceResearchNeedsRank")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
