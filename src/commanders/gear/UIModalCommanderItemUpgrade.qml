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
    _rarityLabel: rarity
    _descriptionLabel: description
    _modalScopeLabel: scope
    _levelSelectors: levels
    _bonusesGroup: bonuses
    _requirements: requirements
    _upgradeButton: upgrade
    _upgradeButtonLabel: upgrade.priceLabel
    _instantUpgradeButton: instant
    _instantUpgradeButtonLabel: instant.priceLabel

    SheetFrame {
        id: frame
        onCloseClicked: screen.Close()
        spacing: 10

        CommanderItemTile {
            id: tile
            anchors.horizontalCenter: parent.horizontalCenter
            width: 96
            height: 96
        }
        Label {
            id: rarity
            anchors.horizontalCenter: parent.horizontalCenter
            tone: Label.SoftInk
        }
        Paragraph {
            id: description
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: scope
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            wrapMode: Text.Wrap
        }
        Flow {
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(levels.count, Math.floor((frame.inner + spacing) / 60)) * 60 - spacing
            spacing: 8

            RowRepeater {
                id: levels

                ToggleControl {
                    id: level
                    width: 52
                    height: 48
                    oneOfMany: true
                    frame: isOn ? "button-gold" : dimmed ? "button-off" : "button-green"

                    SpriteImage {
                        x: (level.width - width) / 2
                        y: (level.height - height) / 2 - 2
                        width: 28
                        height: 28
                        visible: !level.enabled
                        sprite: "check_dropshadow"
                    }
                    Label {
                        width: level.width
                        height: level.height - 4
                        visible: level.enabled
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
                    width: frame.inner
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
                        width: frame.inner
                    }
                }
            }
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 12

            PriceButton {
                id: instant
                width: (frame.inner - 12) / 2
                text: qsTrId("InstantUpgrade")
                priceIcon: "gold"
            }
            PriceButton {
                id: upgrade
                width: (frame.inner - 12) / 2
                kind: ButtonControl.Green
                text: qsTrId("Upgrade")
            }
        }
    }
}
