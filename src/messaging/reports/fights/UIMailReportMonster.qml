pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.Messaging
import Client.Ui

UIMailReportMonster {
    id: view

    _scrollArea: area
    _componentDescription: description
    _titleLabel: title
    _monster: monster
    _coordinatesButton: goTo
    _army: army
    _nextSteps: steps
    _rows: rows
    _detailsButton: details
    _lootItems: loot

    ScrollArea {
        id: area
        anchors.fill: parent
        spacing: 12

        ReportDescription {
            id: description
            width: area.width
        }
        Card {
            width: area.width
            height: 160

            SpriteImage {
                id: monster
                x: 10
                y: 8
                width: 116
                height: 116
            }
            Title {
                id: title
                x: 138
                y: 10
                width: parent.width - 150
                markup: true
                font.pixelSize: 19
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
            }
            PlaceButton {
                id: goTo
                x: 138
                y: 76
                width: parent.width - 150
            }
            // Not next to the monster, where it would look like the monster's health.
            Label {
                x: 8
                y: 134
                width: 124
                text: qsTrId("YourArmy")
                horizontalAlignment: Text.AlignLeft
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
            }
            ReportArmyBar {
                id: army
                x: 138
                y: 135
                width: parent.width - 150
                height: 16
            }
        }
        ReportNextSteps {
            id: steps
            width: area.width
            height: implicitHeight
        }
        Card {
            width: area.width
            height: figures.height + 8

            Column {
                id: figures
                y: 4
                width: parent.width

                RowRepeater {
                    id: rows
                    ValueRow {
                        width: figures.width
                        height: 34
                    }
                }
            }
        }
        Button {
            id: details
            width: area.width
            text: qsTrId("BattleDetailsMessageButton")
        }
        RowRepeater {
            id: loot
            ReportItems {
                width: area.width
            }
        }
    }
}
