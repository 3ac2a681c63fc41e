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
    _victoryPrizes: more

    implicitWidth: 384
    implicitHeight: 84

    Card {
        width: row.width
        height: row.height

        Row {
            x: 10
            y: 11
            spacing: 5

            RowRepeater {
                id: regular
                ItemTile {
                    width: 60
                    height: 60
                }
            }
            // What only the winners get.
            Row {
                id: victory
                spacing: 5

                SpriteImage {
                    y: 18
                    width: 24
                    height: 24
                    sprite: "avaEvent"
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
            width: 96
            height: parent.height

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
            y: 18
            width: 96
            height: 46
            kind: ButtonControl.Green
            opacity: enabled ? 1 : 0.55
        }
    }
}
