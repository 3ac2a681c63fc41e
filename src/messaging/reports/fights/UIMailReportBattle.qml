pragma ComponentBehavior: Bound
import QtQuick
import Client.Messaging
import Client.Ui

UIMailReportBattle {
    id: view

    _scrollArea: area
    _componentDescription: description
    _battleInfo: battle
    _attacker: attacker
    _defender: defender
    _attackerBar: attackerBar
    _defenderBar: defenderBar
    _nextSteps: steps
    _figures: figures
    _troopDetailsButton: details
    _troopBuffsButton: buffs
    _componentResources: resources
    _lootItems: loot

    component Legend: Row {
        id: legend
        property alias text: label.text
        property alias color: mark.color
        spacing: 5

        Rectangle {
            id: mark
            y: 4
            width: 11
            height: 11
            radius: 2
            border.color: Theme.edge
            border.width: 1
        }
        Caption {
            id: label
            font.pixelSize: 13
        }
    }

    ScrollArea {
        id: area
        anchors.fill: parent
        spacing: 12

        ReportDescription {
            id: description
            width: area.width
        }
        Card {
            id: battle
            width: area.width
            height: legend.y + 28

            ReportBattlePlayer {
                id: attacker
                x: 8
                y: 8
                width: parent.width / 2 - 26
            }
            ReportBattlePlayer {
                id: defender
                x: parent.width - width - 8
                y: 8
                width: parent.width / 2 - 26
            }
            SpriteImage {
                x: (parent.width - width) / 2
                y: 86
                width: 52
                height: 52
                sprite: "attack_icon"
            }
            ReportArmyBar {
                id: attackerBar
                x: 10
                y: Math.max(attacker.height, defender.height) + 18
                width: parent.width / 2 - 11
                mirrored: true
            }
            ReportArmyBar {
                id: defenderBar
                x: parent.width / 2 + 1
                y: attackerBar.y
                width: parent.width / 2 - 11
            }
            Row {
                id: legend
                x: (parent.width - width) / 2
                y: attackerBar.y + 23
                spacing: 14

                Legend {
                    text: qsTrId("Survived")
                    color: Theme.ready
                }
                Legend {
                    text: qsTrId("Wounded")
                    color: Theme.gold
                }
                Legend {
                    text: qsTrId("Killed")
                    color: attackerBar.killed
                }
            }
        }
        ReportNextSteps {
            id: steps
            width: area.width
            height: implicitHeight
        }
        Column {
            width: area.width
            visible: battle.visible
            spacing: 10

            ReportResources {
                id: resources
                width: parent.width
            }
            Card {
                width: parent.width
                height: figuresOfBoth.height + 8

                Column {
                    id: figuresOfBoth
                    y: 4
                    width: parent.width

                    RowRepeater {
                        id: figures
                        ReportComparison {
                            width: figuresOfBoth.width
                        }
                    }
                }
            }
            Row {
                spacing: 8

                Button {
                    id: details
                    width: (area.width - 8) / 2
                    text: qsTrId("BattleDetailsMessageButton")
                }
                Button {
                    id: buffs
                    width: (area.width - 8) / 2
                    kind: ButtonControl.Plain
                    text: qsTrId("Bonuses")
                }
            }
        }
        ReportItems {
            id: loot
            width: area.width
        }
    }
}
