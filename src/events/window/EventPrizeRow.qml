pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Items
import Client.Ui

UIEventRequirementListing {
    id: row

    _header: header
    _title: title
    _progress: progress
    _prizeHolder: items
    _passPrizeHolder: passItems
    _button: claim
    _unlockPassButton: unlock
    implicitWidth: 386
    implicitHeight: isHeader ? header.height : card.height
    onJumped: jump.restart()

    Jump {
        id: jump
        who: card
        size: 1.04
    }
    ListHeader {
        id: header
        width: row.width
        visible: row.isHeader
    }
    // Progress from the previous prize
    Rectangle {
        x: 8
        y: -6
        width: 10
        height: card.height + 6
        visible: !row.isHeader
        color: Theme.softInk
        opacity: 0.3
    }
    Rectangle {
        x: 8
        y: -6
        width: 10
        height: (card.height + 6) * row.reached
        visible: !row.isHeader
        color: Theme.gold
    }
    Frame {
        id: card
        x: 26
        width: row.width - x
        height: Math.max(96, tiles.y + tiles.height + 12)
        visible: !row.isHeader
        opacity: row.isClaimed ? 0.6 : 1
        frame: "card"

        Rectangle {
            anchors.fill: parent
            anchors.margins: 2
            visible: row.isRich
            color: "transparent"
            border.color: Theme.gold
            border.width: 3
            radius: 7
        }
        Rectangle {
            anchors.fill: parent
            anchors.margins: 3
            visible: row.isReady
            color: Theme.lightReady
            opacity: 0.35
            radius: 6
        }
        Label {
            id: title
            x: 14
            y: 8
            width: card.width - x - (progress.text === "" ? 12 : 130)
            height: 22
            markup: true
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            elide: Text.ElideRight
        }
        Countdown {
            id: progress
            x: card.width - width - 14
            y: 10
            width: 112
            tone: Label.SoftInk
            font.pixelSize: 14
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignRight
        }
        Flow {
            id: tiles
            x: 12
            y: 34
            width: card.width - 24 - 104
            spacing: 5

            RowRepeater {
                id: items
                ItemTile {
                    width: 56
                    height: 56
                }
            }
            SpriteImage {
                width: 22
                height: 56
                visible: passItems.count > 0
                sprite: "plus"
                tint: Theme.softInk
            }
            RowRepeater {
                id: passItems
                ItemTile {
                    width: 56
                    height: 56
                }
            }
        }
        Button {
            id: claim
            x: card.width - width - 12
            y: 40
            width: 98
            height: 44
            kind: ButtonControl.Green
            sound: ButtonControl.Reward
            text: qsTrId("EventClaimButton")
        }
        RoundButton {
            id: unlock
            x: card.width - width - 36
            y: 38
            icon: "locked_building_indicator"
            kind: ButtonControl.Gold
        }
        SpriteImage {
            x: card.width - width - 40
            y: 40
            width: 44
            height: 44
            visible: row.isClaimed
            sprite: "check_dropshadow"
        }
    }
}
