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

    SheetFrame {
        id: frame
        width: screen.width - 48
        onCloseClicked: screen.Close()
        spacing: 16

        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 16

            CommanderTile {
                id: commander
                width: 108
                height: 118
            }
            CommanderItemTile {
                id: talent
                y: 20
                width: 80
                height: 80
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
