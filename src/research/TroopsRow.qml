pragma ComponentBehavior: Bound
import QtQuick
import Client.Research
import Client.Ui

UIExpandableTroopsItem {
    id: row

    _title: title
    _troopsAmount: amount
    _timer: timer
    _ralliedIndicator: rallied
    _toggleButton: heading
    _sendHomeButton: sendHome
    _speedUpButton: speedUp
    _grid: troops

    readonly property bool hasButtons: expanded && (sendHome.visible || speedUp.visible)

    implicitWidth: 384
    implicitHeight: heading.height + (expanded ? grid.height + (hasButtons ? 64 : 8) : 0)
    clip: true

    Behavior on implicitHeight {
        NumberAnimation {
            duration: 160
        }
    }

    ButtonControl {
        id: heading
        width: row.width
        height: 56
        frame: "card"

        Label {
            id: title
            x: 14
            y: 8
            width: after.x - x - 8
            elide: Text.ElideRight
        }
        Label {
            id: amount
            x: 14
            y: 30
            width: after.x - x - 8
            tone: Label.SoftInk
            font.pixelSize: 14
            elide: Text.ElideRight
        }
        Row {
            id: after
            x: heading.width - width - 42
            height: heading.height
            spacing: 8

            Countdown {
                id: timer
                height: parent.height
                verticalAlignment: Text.AlignVCenter
            }
            SpriteImage {
                id: rallied
                y: 16
                width: 24
                height: 24
                sprite: "check_dropshadow"
            }
        }
        SpriteImage {
            x: heading.width - 34
            y: 18
            width: 20
            height: 20
            sprite: "next"
            tint: Theme.softInk
            rotation: row.expanded ? 90 : 0

            Behavior on rotation {
                NumberAnimation {
                    duration: 160
                }
            }
        }
    }
    Flow {
        id: grid
        x: 8
        y: heading.height + 4
        width: row.width - 16

        RowRepeater {
            id: troops

            UIGarrisonTroopItem {
                id: cell

                _troopName: name
                _troopCount: count
                _troopImage: picture

                width: (row.width - 16) / 4
                height: 112

                SpriteImage {
                    id: picture
                    x: (cell.width - width) / 2
                    y: 2
                    width: 60
                    height: 60
                }
                Label {
                    id: count
                    y: 60
                    width: cell.width
                    horizontalAlignment: Text.AlignHCenter
                }
                Caption {
                    id: name
                    y: 80
                    width: cell.width - 4
                    height: 30
                    wrapMode: Text.WordWrap
                    horizontalAlignment: Text.AlignHCenter
                    fontSizeMode: Text.Fit
                    minimumPixelSize: 11
                    elide: Text.ElideRight
                }
            }
        }
    }
    Row {
        x: row.width - width - 8
        y: grid.y + grid.height + 4
        visible: row.expanded // not hasButtons, which depends on the buttons' own visibility
        spacing: 8

        Button {
            id: sendHome
            kind: ButtonControl.Plain
        }
        Button {
            id: speedUp
            kind: ButtonControl.Green
            text: qsTrId("SpeedUp")
        }
    }
}
