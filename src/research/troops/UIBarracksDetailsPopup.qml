import QtQuick
import Client.Research
import Client.Ui

UIBarracksDetailsPopup {
    id: screen

    cancelSelection: frame.closeButton
    _troopName: frame.titleLabel
    _troopImage: picture
    _rankIcon: rank
    _typeIcon: typeIcon
    _troopType: type
    _upkeep: upkeep
    _statsButton: stats
    _upgradeButton: upgrade
    _order: order

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: (upgrade.visible ? upgrade.y + upgrade.height : order.y + order.height) + 24
        onCloseClicked: screen.Close()

        SpriteImage {
            id: picture
            x: 20
            y: 40
            width: frame.width - 40
            height: 190
        }
        SpriteImage {
            id: rank
            x: 20
            y: 40
            width: 44
            height: 44
        }
        RoundButton {
            id: stats
            x: frame.width - width - 20
            y: 40
            width: 40
            height: 40
            kind: ButtonControl.Blue
            icon: "info"
        }
        Column {
            id: facts
            x: 20
            y: 238
            width: frame.width - 40
            spacing: 2

            Row {
                spacing: 4

                SpriteImage {
                    id: typeIcon
                    width: 28
                    height: 28
                }
                Caption {
                    id: type
                    height: 28
                    tone: Label.Ink
                    verticalAlignment: Text.AlignVCenter
                }
            }
            TroopOpponents {
                text: qsTrId("TroopsStrongPoints") + ":"
                sprites: screen.strongAgainst
                tint: Theme.ready
            }
            TroopOpponents {
                text: qsTrId("TroopsWeakPoints") + ":"
                sprites: screen.weakAgainst
                tint: Theme.missing
            }
            Caption {
                id: upkeep
                tone: Label.Ink
            }
        }
        TroopOrder {
            id: order
            x: 20
            y: facts.y + facts.height + 10
            width: frame.width - 40
        }
        Button {
            id: upgrade
            x: 20
            y: order.y + order.height + 8
            width: frame.width - 40
            kind: ButtonControl.Purple
            icon: "upgrade_arrow"
            text: qsTrId("UpgradeTroopsMenuTitle")
        }
    }
}
