pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.Messaging
import Client.Ui

UIMailReportScout {
    id: view

    _scrollArea: area
    _componentDescription: description
    _goToMapButton: goTo
    _componentResources: resources
    _defender: defender
    _componentCommander: commander
    _componentTroops: troops
    _reinforcingPlayers: players
    _reinforcingPlayersHeader: players.header
    _componentReinforcingPlayers: players.rows
    _buildings: buildings
    _componentBuildings: buildings.rows

    ScrollArea {
        id: area
        anchors.fill: parent
        spacing: 10

        Item {
            width: area.width
            height: Math.max(description.height, goTo.visible ? goTo.height : 0)

            ReportDescription {
                id: description
                width: parent.width - (goTo.visible ? 56 : 0)
            }
            RoundButton {
                id: goTo
                x: parent.width - width
                width: 44
                height: 44
                icon: "world_view_icon"
            }
        }
        ReportResources {
            id: resources
            width: area.width
        }
        Column {
            id: defender
            width: area.width
            spacing: 8

            ListHeader {
                width: area.width
                title: qsTrId("LordDefending")
            }
            Card {
                width: area.width
                height: commander.height + 20

                ReportCommander {
                    id: commander
                    x: 10
                    y: 10
                    width: parent.width - 20
                }
            }
        }
        RowRepeater {
            id: troops
            ReportTroops {
                width: area.width
            }
        }
        RowsPanel {
            id: players
            width: area.width
        }
        RowsPanel {
            id: buildings
            width: area.width
            title: qsTrId("ScoutReportBuildings")
        }
    }
}
