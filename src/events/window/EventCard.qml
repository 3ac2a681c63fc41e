pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Events
import Client.Items
import Client.Ui

UIEventListing {
    id: card

    _button: button
    _background: art
    _typeIcon: icon
    _name: name
    _category: category
    _date: date
    _timeLeft: time
    _progress: bar
    _rewardsHolder: rewards
    _commander: commander
    _eventTopRewardsLabel: caption
    _rankingsButton: rankings
    _informationButton: information
    _notificationBubble: news

    // The details also show the dates. They need a line of their own if there are rewards.
    readonly property bool hasRewards: rewards.count > 0 || commander.visible
    readonly property real rewardsY: hasRewards && date.text !== "" ? 78 : 57

    implicitHeight: 87 + rewardsY

    ButtonControl {
        id: button
        width: card.width
        height: card.implicitHeight
        opacity: 1
        frame: "picture"

        Item {
            anchors.fill: parent
            anchors.margins: 5
            clip: true

            SpriteImage {
                id: art
                anchors.fill: parent
                fit: SpriteImage.Cover
            }
            Shade {}
        }
        SpriteImage {
            id: icon
            x: 12
            y: 13
            width: 40
            height: 40
            visible: !button.loading
        }
        Spinner {
            anchors.fill: icon
            visible: button.loading
        }
        Title {
            id: name
            x: icon.sprite === "" ? 14 : 58
            y: 10
            width: button.width * 0.66 - x // leaves room for the picture
            height: 28
            tone: Label.Light
            edged: true
            font.pixelSize: 21
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
        Label {
            id: category
            x: name.x
            y: 37
            width: name.width
            tone: Label.Gold
            edged: true
            font.pixelSize: 14
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            elide: Text.ElideRight
        }
        Label {
            id: date
            x: 14
            y: card.hasRewards ? 57 : 86
            width: button.width - 28
            tone: Label.Light
            edged: true
            font.pixelSize: 14
        }
        Row {
            x: 12
            y: card.rewardsY
            spacing: 4

            RowRepeater {
                id: rewards
                ItemTile {
                    width: 46
                    height: 46
                }
            }
            CommanderTile {
                id: commander
                width: 46
                height: 50
            }
        }
        Label {
            id: caption
            x: 14 + (rewards.count + (commander.visible ? 1 : 0)) * 50
            y: card.rewardsY
            width: button.width * 0.66 - x
            height: 46
            visible: width > 50 // otherwise the picture is behind it
            tone: Label.Light
            edged: true
            font.pixelSize: 14
            wrapMode: Text.Wrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            verticalAlignment: Text.AlignVCenter
        }
        ProgressBar {
            id: bar
            x: 12
            y: button.height - 33
            width: 232
            height: 20
        }
        Countdown {
            id: time
            x: bar.visible ? bar.x + 6 : 14
            y: bar.y
            width: bar.visible ? bar.width - 12 : button.width - x - 14
            height: 20
            tone: Label.Light
            edged: true
            font.pixelSize: 14
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            horizontalAlignment: bar.visible ? Text.AlignHCenter : Text.AlignLeft
            verticalAlignment: Text.AlignVCenter
        }
    }
    RoundButton {
        id: rankings
        x: card.width - width - 18
        y: 14
        width: 38
        height: 38
        kind: ButtonControl.Plain
        icon: "defaultEvent"

        Badge {
            x: rankings.width - width + 4
            y: rankings.height - height + 4
            text: card.hasRankingPrize ? "!" : ""
        }
    }
    RoundButton {
        id: information
        x: card.width - width - 18
        y: 14
        width: 38
        height: 38
        icon: "info"
    }
    Badge {
        x: card.width - width + 6
        y: -4
        text: card.isNew && !news.visible ? "!" : ""
    }
    RedDot {
        id: news
        x: card.width - width + 6
        y: -4
    }
}
