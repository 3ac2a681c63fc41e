pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Ui

UIEventOverview {
    id: overview

    _eventSelector: stages
    _eventDetailsHolder: points
    _standings: standings
    _howToGetPoints: howTo
    _joinAlliance: join
    _scopeHolder: scope
    _typeHolder: type
    _typePlace: typePlace
    _uiUnlockEvent: pass
    _specialEventHolder: fort
    _specialEventLayout: fortText
    _specialEventButton: map
    implicitHeight: column.height + 6

    Column {
        id: column
        width: overview.width
        spacing: 6

        EventSelector {
            id: stages
            width: column.width
        }
        Card {
            id: points
            width: column.width
            height: lines.height + 20

            Column {
                id: lines
                x: 14
                y: 10
                width: points.width - 28
                spacing: 6

                RowRepeater {
                    id: standings
                    EventStanding {
                        width: lines.width
                    }
                }
                Button {
                    id: join
                    width: lines.width
                    height: 40
                    kind: ButtonControl.Green
                    text: qsTrId("JoinAlliance")
                }
                Button {
                    id: howTo
                    width: lines.width
                    height: 40
                    text: qsTrId("HowToScorePoints")
                }
            }
        }
        Item {
            id: scope
            width: column.width
        }
        Item {
            id: type
            width: column.width

            Item {
                id: typePlace
                width: parent ? parent.width : 0
                height: parent ? parent.height : 0
            }
        }
        UnlockEvent {
            id: pass
            width: column.width
        }
        Card {
            id: fort
            width: column.width
            height: map.y + map.height + 14

            Paragraph {
                id: fortText
                x: 16
                y: 12
                width: fort.width - 32
                markup: true
            }
            Button {
                id: map
                x: (fort.width - width) / 2
                y: fortText.height + 24
                width: 200
                kind: ButtonControl.Green
                text: qsTrId("SeeOnMapButton")
            }
        }
    }
}
