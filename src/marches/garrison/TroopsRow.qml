pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Marches
import Client.Ui

UIExpandableTroopsItem {
    id: row

    _title: title
    _troopsAmount: amount
    _timer: time
    _ralliedIndicator: arrived
    _toggleButton: toggle
    _troops: troops
    _sendHomeButton: sendHome
    _speedUpButton: speedUp

    implicitHeight: content.y + content.height + 6

    Card {
        anchors.fill: parent
    }
    ButtonControl {
        id: toggle
        width: row.width
        height: 56
        frame: ""

        SpriteImage {
            x: 14
            y: 18
            width: 20
            height: 20
            sprite: "next"
            tint: Theme.softInk
            rotation: row.expanded ? 90 : 0
        }
        Label {
            id: title
            x: 44
            y: 6
            width: row.width - 150
            elide: Text.ElideRight
        }
        Caption {
            id: amount
            x: 44
            y: 30
        }
        Countdown {
            id: time
            x: row.width - implicitWidth - 14
            y: 16
        }
        SpriteImage {
            id: arrived
            x: row.width - 42
            y: 14
            width: 28
            height: 28
            sprite: "check_dropshadow"
        }
    }
    Column {
        id: content
        x: 10
        y: 56
        width: row.width - 20
        spacing: 8

        Flow {
            width: parent.width
            spacing: 6

            RowRepeater {
                id: troops
                ItemTile {
                    width: (content.width - 18) / 4
                    height: 104
                    enabled: false
                }
            }
        }
        Row {
            spacing: 8

            Button {
                id: sendHome
                width: (content.width - 8) / 2
                height: 44
                kind: ButtonControl.Plain
            }
            Button {
                id: speedUp
                width: (content.width - 8) / 2
                height: 44
                text: qsTrId("SpeedUp")
            }
        }
    }
}
