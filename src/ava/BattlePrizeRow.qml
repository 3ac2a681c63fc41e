pragma ComponentBehavior: Bound
import QtQuick
import Client.Ava
import Client.Items
import Client.Ui

UIComponentAvAPrize {
    id: row

    _pointsParent: needed
    _points: points
    _claimButton: claim
    _participationPrizes: regular
    _victory: victory
    _victoryMark: mark
    _victoryPrizes: more

    implicitWidth: 384
    implicitHeight: tiles.height + 24

    Card {
        width: row.width
        height: row.height

        Flow {
            id: tiles
            x: 10
            y: 11
            width: claim.x - x - 6
            spacing: 5

            RowRepeater {
                id: regular
                ItemTile {
                    width: 60
                    height: 60
                }
            }
            // Prizes for winners only.
            Flow {
                id: victory
                width: Math.min(tiles.width, 37 + 65 * more.count)
                spacing: 5

                ButtonControl {
                    id: mark
                    frame: ""
                    width: 32
                    height: 60

                    SpriteImage {
                        anchors.centerIn: parent
                        width: 26
                        height: 26
                        sprite: "avaEvent"
                    }
                }
                RowRepeater {
                    id: more
                    ItemTile {
                        width: 60
                        height: 60
                    }
                }
            }
        }
        Item {
            id: needed
            x: parent.width - width - 10
            y: (parent.height - 84) / 2
            width: 96
            height: 84

            SpriteImage {
                x: 36
                y: 14
                width: 24
                height: 24
                sprite: "star"
            }
            Label {
                id: points
                y: 40
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
            }
        }
        Button {
            id: claim
            x: parent.width - width - 10
            y: (parent.height - height) / 2 - 1
            width: 96
            height: 46
            kind: ButtonControl.Green
            sound: ButtonControl.Reward
            opacity: enabled ? 1 : 0.55
        }
    }
}
