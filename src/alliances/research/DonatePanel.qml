import QtQuick
import Client.Alliances
import Client.Ui

UIComponentAllianceResearchDonate {
    id: panel

    readonly property real third: (column.width - 16) / 3

    _slider: bar
    _chances: chances
    _nextChance: next
    _researchPoints: points
    _individualLoyalty: own
    _allianceLoyalty: common
    _goldButton: gold
    _resourceButton: once
    _allResourcesButton: all
    _goldCost: gold.priceLabel
    _resourceAmount: once.priceLabel
    _allResourcesAmount: all.priceLabel
    _resourceIcon: once.priceImage
    _allResourcesIcon: all.priceImage
    _result: result
    _luck: luck

    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
        spacing: 8

        ProgressBar {
            id: bar
            width: parent.width
            height: 28
        }
        Item {
            width: parent.width
            height: 22

            Label {
                id: chances
                height: parent.height
                verticalAlignment: Text.AlignVCenter
            }
            Countdown {
                id: next
                x: chances.width + 12
                width: parent.width - x
                height: parent.height
                tone: Label.SoftInk
                font.pixelSize: 14
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                horizontalAlignment: Text.AlignRight
                verticalAlignment: Text.AlignVCenter
            }
        }
        Row {
            spacing: 8

            PriceButton {
                id: gold
                width: panel.third
                text: qsTrId("AllianceResearchDonate")
                priceIcon: "gold"
            }
            PriceButton {
                id: once
                width: panel.third
                kind: ButtonControl.Green
                text: qsTrId("AllianceResearchDonate")
            }
            PriceButton {
                id: all
                width: panel.third
                kind: ButtonControl.Green
            }
        }
        Caption {
            width: parent.width
            text: qsTrId("AllianceResearchReceiveDonate") + ":"
        }
        Row {
            spacing: 8

            ResearchItem { id: points; width: panel.third }
            ResearchItem { id: own; width: panel.third }
            ResearchItem { id: common; width: panel.third }
        }
    }
    Glory {
        id: luck
        anchors.centerIn: result
        width: 240
        height: 240
    }
    Title {
        id: result
        width: panel.width
        tone: Label.Gold
        edged: true
        font.pixelSize: 30
        horizontalAlignment: Text.AlignHCenter
        visible: false
    }
}
