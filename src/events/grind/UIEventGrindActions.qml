import QtQuick
import Client.Events
import Client.Items
import Client.Ui

UIEventGrindActions {
    id: panel

    _eventIcon: icon
    _glory: glory
    _levelText: level
    _levelSlider: bar
    _levelPointsText: points
    _actions: actions
    _eventTokenIcon: token
    _eventCurrencyAmount: owned
    _feedButton: feed
    _multipleFeedButton: feedMany
    _buyButton: buy
    _buyButtonAmount: buy.priceLabel
    _multipleBuyButton: buyMany
    _multipleBuyAmount: buyMany.priceLabel
    _critText: crit
    _rewards: rewards
    implicitHeight: (rewards.count > 0 ? tiles.y + tiles.height : lowest.y + lowest.height) + 14

    readonly property Item lowest: buy.visible ? buy : feed.visible ? feed : icon

    Panel {
        anchors.fill: parent

        Glory {
            id: glory
            anchors.centerIn: icon
            width: 240
            height: 240
        }
        SpriteImage {
            id: icon
            x: 10
            y: 10
            width: 84
            height: 84
        }
        Label {
            id: crit
            x: icon.x + icon.width - 24
            y: 2
            tone: Label.Gold
            edged: true
            font.pixelSize: 30
        }
        Label {
            id: level
            x: 106
            y: 14
            width: panel.width - x - 14
            horizontalAlignment: Text.AlignLeft
        }
        ProgressBar {
            id: bar
            x: 106
            y: 44
            width: panel.width - x - 14
            height: 24
            kind: ProgressBarControl.Gold

            Label {
                id: points
                anchors.centerIn: parent
                tone: Label.Light
                edged: true
                font.pixelSize: 14
            }
        }
        Item {
            id: actions
            anchors.fill: parent

            SpriteImage {
                id: token
                x: 12
                y: 104
                width: 36
                height: 36
            }
            Label {
                id: owned
                x: 52
                y: 104
                width: 100
                height: 36
                horizontalAlignment: Text.AlignLeft
                verticalAlignment: Text.AlignVCenter
            }
            Button {
                id: feedMany
                spends: "item"
                x: feed.x - width - 6
                y: feed.y
                width: 64
                kind: ButtonControl.Plain
            }
            Button {
                id: feed
                spends: "item"
                x: panel.width - width - 12
                y: 98
                width: 150
                kind: ButtonControl.Green
            }
            PriceButton {
                id: buyMany
                x: buy.x - width - 6
                y: buy.y
                width: 110
                kind: ButtonControl.Plain
                priceIcon: "gold_l"
            }
            PriceButton {
                id: buy
                x: feed.x
                y: 154
                width: feed.width
                priceIcon: "gold_l"
            }
        }
        Caption {
            id: caption
            x: 14
            y: panel.lowest.y + panel.lowest.height + 4
            width: panel.width - 28
            visible: rewards.count > 0
            text: qsTrId("GrindChristmasAllianceFeedReward")
            wrapMode: Text.Wrap
        }
        Flow {
            id: tiles
            x: 14
            y: caption.y + caption.height + 4
            width: panel.width - 28
            spacing: 4

            RowRepeater {
                id: rewards
                ItemTile {
                    width: 46
                    height: 46
                }
            }
        }
    }
}
