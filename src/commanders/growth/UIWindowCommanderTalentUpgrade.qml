pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommanderTalentUpgrade {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    talentSlot: talent
    levelLabel: level
    description: description
    bonusesArea: bonuses
    partsSlider: parts
    upgradeButton: upgrade
    exchangeButton: exchange
    getMorePartsButton: more

    SheetFrame {
        id: frame
        onCloseClicked: screen.Close()

        CommanderItemTile {
            id: talent
            anchors.horizontalCenter: parent.horizontalCenter
            width: 96
            height: 96
        }
        Title {
            id: level
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Paragraph {
            id: description
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Card {
            width: parent.width
            height: rows.height + 8
            visible: rows.height > 0

            Column {
                id: rows
                y: 4
                width: parent.width

                RowRepeater {
                    id: bonuses
                    BonusRow {
                        width: rows.width
                    }
                }
            }
        }
        Item {
            width: parent.width
            height: parts.visible || more.visible ? 44 : 0

            ProgressBar {
                id: parts
                y: 9
                width: parent.width - (more.visible ? 52 : 0)
                height: 26
            }
            RoundButton {
                id: more
                x: parent.width - 44
                width: 44
                height: 44
                kind: ButtonControl.Green
                icon: "plus"
            }
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            height: upgrade.visible ? implicitHeight : 0
            spacing: 12

            Button {
                id: exchange
                width: 140
                kind: ButtonControl.Plain
            }
            Button {
                id: upgrade
                width: 180
                text: qsTrId("Upgrade")
                spends: "item"
            }
        }
    }
}
