pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.Research
import Client.Ui

UIModalTroopStats {
    id: screen

    cancelSelection: frame.closeButton
    _troopName: frame.titleLabel
    _troopType: type
    _troopItem: picture
    _figures: figures.rows
    _bonuses: bonuses.rows
    _bonusesTitle: bonuses

    component Stars: Item {
        id: rating

        property alias text: caption.text
        property int value: 0

        width: 386
        height: 24

        Label {
            id: caption
            width: 180
            height: 24
            font.weight: Font.Normal
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignLeft
            verticalAlignment: Text.AlignVCenter
        }
        Row {
            x: rating.width - width

            Repeater {
                model: 10

                delegate: Component {
                    SpriteImage {
                        required property int index
                        width: 20
                        height: 20
                        sprite: "star"
                        gray: index >= rating.value
                        opacity: gray ? 0.35 : 1
                    }
                }
            }
        }
    }

    PageFrame {
        id: frame
        content: area.y + area.contentHeight + 20
        onCloseClicked: screen.Close()

        TroopTile {
            id: picture
            x: 20
            y: 40
            width: 112
            height: 140
            enabled: false
        }
        Column {
            x: 148
            y: 44
            width: frame.width - x - 20
            spacing: 6

            Title {
                id: type
            }
            TroopOpponents {
                text: qsTrId("TroopsStrongPoints")
                sprites: screen.strongAgainst
            }
            TroopOpponents {
                text: qsTrId("TroopsWeakPoints")
                sprites: screen.weakAgainst
            }
        }
        ScrollArea {
            id: area
            x: 20
            y: 188
            width: frame.width - 40
            height: frame.height - y - 20

            Column {
                width: parent.width

                Stars { width: parent.width; text: qsTrId("AutoequipPurposeattack"); value: screen.stars[0] ?? 0 }
                Stars { width: parent.width; text: qsTrId("AutoequipPurposedefense"); value: screen.stars[1] ?? 0 }
                Stars { width: parent.width; text: qsTrId("ResearchTroopHealth"); value: screen.stars[2] ?? 0 }
                Stars { width: parent.width; text: qsTrId("ResearchMarchSpeed"); value: screen.stars[3] ?? 0 }
            }
            RowsPanel {
                id: figures
                width: parent.width
                title: qsTrId("Stats")
            }
            RowsPanel {
                id: bonuses
                width: parent.width
                title: qsTrId("Bonuses")
            }
        }
    }
}
