pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.Commanders
import Client.Ui

UIModalCommanderItemUpgrade {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _titleLabel: frame.titleLabel
    _commanderItemAvatar: tile
    _modalScopeLabel: scope
    _levelSelectors: levels
    _bonusesGroup: bonuses
    _requirements: requirements
    _upgradeButton: upgrade
    _upgradeButtonLabel: upgrade.priceLabel
    _instantUpgradeButton: instant
    _instantUpgradeButtonLabel: instant.priceLabel

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: column.height + 72
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 22
            y: 40
            width: frame.width - 44
            spacing: 10

            CommanderItemTile {
                id: tile
                anchors.horizontalCenter: parent.horizontalCenter
                width: 96
                height: 96
            }
            Label {
                id: scope
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 8

                RowRepeater {
                    id: levels

                    ToggleControl {
                        id: level
                        width: 52
                        height: 48
                        oneOfMany: true
                        frame: isOn ? "button-gold" : dimmed ? "button-off" : "button-green"

                        Label {
                            width: level.width
                            height: level.height - 4
                            text: level.text
                            tone: level.isOn ? Label.Ink : Label.Light
                            edged: !level.isOn
                            horizontalAlignment: Text.AlignHCenter
                            verticalAlignment: Text.AlignVCenter
                        }
                    }
                }
            }
            Column {
                width: parent.width

                RowRepeater {
                    id: bonuses
                    ValueRow {
                        width: column.width
                    }
                }
            }
            Card {
                width: parent.width
                height: needs.height + 8
                visible: needs.height > 0

                Column {
                    id: needs
                    y: 4
                    width: parent.width

                    RowRepeater {
                        id: requirements
                        ValueRow {
                            width: column.width
                        }
                    }
                }
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 12

                PriceButton {
                    id: instant
                    width: (column.width - 12) / 2
                    text: qsTrId("InstantUpgrade")
                    priceIcon: "gold"
                }
                PriceButton {
                    id: upgrade
                    width: (column.width - 12) / 2
                    kind: ButtonControl.Green
                    text: qsTrId("Upgrade")
                }
            }
        }
    }
}
