pragma ComponentBehavior: Bound
import QtQuick
import Client.Messaging
import Client.Ui

UIModalReportTroopBuffs {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    _scrollArea: area
    _attacker: attacker
    _defender: defender
    _rows: rows

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(area.contentHeight + 64, screen.height - 100)
        title: qsTrId("BattleReportHeaderBuffs")
        onCloseClicked: screen.Close()

        ScrollArea {
            id: area
            x: 20
            y: 40
            width: frame.width - 40
            height: frame.height - 60

            Item {
                width: area.width
                height: Math.max(attacker.height, defender.height) + 4

                ReportBattlePlayer {
                    id: attacker
                    width: parent.width / 2 - 18
                    withPlace: false
                    withTalents: true
                }
                ReportBattlePlayer {
                    id: defender
                    x: parent.width - width
                    width: parent.width / 2 - 18
                    withPlace: false
                    withTalents: true
                }
                SpriteImage {
                    x: (parent.width - width) / 2
                    y: 74
                    width: 48
                    height: 48
                    sprite: "attack_icon"
                }
            }
            Card {
                width: area.width
                height: column.height + 8

                Column {
                    id: column
                    y: 4
                    width: parent.width

                    RowRepeater {
                        id: rows
                        ReportComparison {
                            width: column.width
                        }
                    }
                }
            }
        }
    }
}
