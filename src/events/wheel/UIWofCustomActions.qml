pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Items
import Client.Ui

UIWofCustomActions {
    id: panel

    isWhole: true
    _chests: chests
    _background: land
    _wheel: disc
    _wheelSegments: prizes
    _whirl: whirl
    _hand: hand
    _overlay: won
    _overlayItem: wonItem
    _glory: glory
    _endSpinsButton: endSpins
    _spinButton: spin
    _spinCost: spin.priceLabel
    _spinCoin: spin.priceImage
    _spinBannerText: banner
    _spin5XButton: five
    _spin5xCost: five.priceLabel
    _refreshWheelButton: other
    _infoButton: info
    _skipAnimationToggle: skip
    _todayChancesText: today

    Item {
        y: chests.height + 4
        width: panel.width
        height: panel.height - y
        clip: true

        SpriteImage {
            id: land
            anchors.fill: parent
            opacity: 0.45
            fit: SpriteImage.Cover
        }
    }
    Rectangle { // makes the texts of the last line readable on a picture
        y: skip.y - 2
        width: panel.width
        height: panel.height - y
        color: Theme.paper
        opacity: 0.75
    }
    EventPrizeChests {
        id: chests
        width: panel.width
    }
    Item {
        id: wheel
        readonly property real room: spin.y - 14 - chests.height
        x: (panel.width - width) / 2
        y: chests.height + 10 + (room - height) / 2
        width: Math.min(panel.width - 32, room - 14)
        height: width

        Item {
            id: disc
            anchors.fill: parent

            SpriteImage {
                anchors.fill: parent
                anchors.margins: parent.width * 0.04
                sprite: "wof_3"
            }
            RowRepeater {
                id: prizes
                delegate: ItemTileControl {
                    id: prize

                    required property int index

                    x: (disc.width - width) / 2
                    y: disc.height * 0.11
                    width: disc.width * 0.19
                    height: width * 1.3
                    frame: ""
                    transform: Rotation {
                        origin.x: prize.width / 2
                        origin.y: disc.height / 2 - prize.y
                        angle: prize.index * 45
                    }

                    SpriteImage {
                        width: prize.width
                        height: width
                        sprite: prize.icon
                    }
                    Label { // what a single item gives, such as "3 H"
                        width: prize.width
                        text: prize.caption
                        tone: Label.Gold
                        edged: true
                        font.pixelSize: 13
                        horizontalAlignment: Text.AlignHCenter
                    }
                    Label {
                        x: (prize.width - width) / 2
                        y: prize.width - 9
                        width: prize.width * 0.72 // towards the hub, neighbours come closer
                        text: "×" + prize.amount
                        tone: Label.Light
                        edged: true
                        font.pixelSize: 15
                        fontSizeMode: Text.HorizontalFit
                        minimumPixelSize: 9
                        horizontalAlignment: Text.AlignHCenter
                    }
                }
            }
            SpriteImage {
                id: whirl
                anchors.fill: parent
                anchors.margins: parent.width * 0.04
                visible: opacity > 0
                opacity: 0
                rotation: -0.85 * disc.rotation // slow enough to be followed by the eye
                sprite: "wof_whirl"
            }
        }
        SpriteImage {
            anchors.fill: parent
            sprite: "wof_rim"
        }
        SpriteImage {
            id: hand
            x: (parent.width - width) / 2
            y: -14
            width: parent.width * 0.17
            height: width
            sprite: "wof_hand"
            transformOrigin: Item.Top
        }
        Item {
            id: won
            anchors.fill: parent
            visible: false

            Rectangle {
                anchors.centerIn: parent
                width: parent.width * 0.62
                height: width
                color: Theme.gold
                opacity: 0.55
                radius: width / 2
            }
            Glory {
                id: glory
                anchors.centerIn: parent
                width: 420
                height: 420
            }
            ItemTile {
                id: wonItem
                anchors.centerIn: parent
                width: 120
                height: 120
            }
        }
    }
    ButtonControl {
        id: endSpins
        anchors.fill: wheel
        visible: false
        frame: ""
    }
    RoundButton {
        id: info
        x: 2
        y: chests.height + 8
        width: 44
        height: 44
        icon: "info"
    }
    RoundButton {
        id: other
        x: panel.width - width - 2
        y: info.y
        width: 44
        height: 44
        kind: ButtonControl.Plain
        icon: "refresh_Daily"
    }
    Caption {
        x: panel.width - width
        y: other.y + other.height
        width: 72
        height: 30
        text: qsTrId("WheelOfFortuneRefreshButton")
        color: Theme.ink
        font.pixelSize: 13
        fontSizeMode: Text.Fit
        minimumPixelSize: 10
        lineHeight: 0.9
        wrapMode: Text.WordWrap
        horizontalAlignment: Text.AlignHCenter
    }
    PriceButton {
        id: spin
        x: 8
        y: skip.y - height - 8
        width: (panel.width - 24) / 2
        text: qsTrId("WheelOfFortuneSpin")
    }
    Frame {
        x: spin.x - 4
        y: spin.y - 12
        width: banner.implicitWidth + 18
        height: 24
        visible: banner.text !== ""
        frame: "fill-gold"

        Label {
            id: banner
            anchors.centerIn: parent
            font.pixelSize: 14
        }
    }
    PriceButton {
        id: five
        x: spin.x + spin.width + 8
        y: spin.y
        width: spin.width
        kind: ButtonControl.Gold
        text: qsTrId("WheelOfFortuneSpinMultiple").replace("{AMOUNT}", "5")
        priceIcon: "gold_l"
    }
    CheckBox {
        id: skip
        x: 10
        y: panel.height - height - 4
        width: panel.width / 2 - 10
        text: qsTrId("WheelOfFortuneSkipAnimation")
    }
    Caption {
        id: today
        x: panel.width / 2 + 8
        y: skip.y
        width: panel.width / 2 - 18
        height: skip.height
        color: Theme.ink
        horizontalAlignment: Text.AlignRight
        verticalAlignment: Text.AlignVCenter
    }
}
