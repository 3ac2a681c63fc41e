pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommanderPromoteResult {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    commanderButton: commander
    talentSlot: talent
    _from: from
    _to: to
    bonusesArea: bonuses
    _glory: glory
    _star: star

    SheetFrame {
        id: frame
        width: screen.width - 48
        onCloseClicked: screen.Close()
        spacing: 16

        Frame {
            width: parent.width
            height: 180
            frame: "wood"
            clip: true

            Glory {
                id: glory

                readonly property Item gained: star.visible ? commander : talent

                x: row.x + gained.x + (gained.width - width) / 2
                y: (parent.height - height) / 2
                width: 420
                height: 420
                staysLit: true
            }
            Row {
                id: row
                anchors.centerIn: parent
                spacing: 16

                CommanderTile {
                    id: commander
                    width: 128
                    height: 140

                    SpriteImage { // lands on the last of the tile's stars, which are an eighth of its size
                        id: star
                        x: 13 * commander.stars - 64
                        y: commander.height - 79
                        width: 128
                        height: 128
                        sprite: "star"
                    }
                }
                CommanderItemTile {
                    id: talent
                    y: 30
                    width: 80
                    height: 80
                }
            }
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 10

            Title {
                id: from
            }
            SpriteImage {
                y: 6
                width: 20
                height: 20
                sprite: "next"
                tint: Theme.softInk
            }
            Title {
                id: to
                tone: Label.Ready
            }
        }
        Column {
            width: parent.width

            RowRepeater {
                id: bonuses
                BonusRow {
                    width: frame.inner
                }
            }
        }
        Button {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 160
            text: qsTrId("Ok")
            onClicked: screen.Close()
        }
    }
}
