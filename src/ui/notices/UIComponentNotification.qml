pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// A short notice in front of every screen. It covers the player's header or a window's title, where nobody taps next,
// and leaves the window's corners free.
UIComponentNotification {
    id: banner

    _door: door
    _glory: glory

    anchors.horizontalCenter: parent.horizontalCenter
    y: 4 - 12 * (1 - opacity)
    width: Math.min(parent.width - 2 * 56, 480)
    height: Math.max(56, texts.wordsHeight + row.height + 24, words.contentHeight + 27) // hides no button of a window
    visible: false
    frame: "wood"

    Rectangle {
        x: 6
        y: 8
        width: 4
        height: parent.height - 16
        radius: 2
        color: banner.isGood ? Theme.lightReady : Theme.lightMissing
    }
    Glory {
        id: glory
        anchors.centerIn: picture
        width: 260
        height: 260
        z: -1 // behind the frame, where it doesn't outshine the texts
    }
    Face {
        id: portrait
        x: 14
        y: (banner.height - height) / 2
        width: 44
        height: 44
        sprite: banner.portrait
    }
    SpriteImage {
        id: picture
        x: portrait.visible ? portrait.x + 26 : 16
        y: portrait.visible ? portrait.y + 24 : (banner.height - height) / 2
        width: portrait.visible ? 24 : 36
        height: width
        visible: sprite !== ""
        sprite: banner.sprite
    }
    ButtonControl {
        id: door
        width: banner.width - 40
        height: banner.height
        visible: banner.isDoor
        frame: ""
    }
    SpriteImage {
        x: banner.width - 28
        y: 12
        width: 16
        height: 16
        sprite: "close"
    }
    Item {
        id: texts

        readonly property real wordsHeight: banner.description === "" ? 0 : words.contentHeight
        // More than one line below the title.
        readonly property bool isFull: words.lineCount > 1 || wordsHeight + row.height > 22

        x: portrait.visible ? 70 : picture.visible ? 60 : 20
        width: banner.width - x - 34
        height: banner.height

        Label {
            y: texts.isFull ? 4 : banner.description === "" && row.height === 0 ? (banner.height - height) / 2 : 8
            width: parent.width
            height: 18
            text: banner.title
            tone: Label.Gold
            edged: true
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
        Label {
            id: words
            y: banner.title === "" ? (banner.height - contentHeight) / 2 : texts.isFull ? 21 : 28
            width: parent.width
            height: 46 // three lines
            text: banner.description
            tone: Label.Light
            font.pixelSize: 14
            fontSizeMode: Text.Fit
            minimumPixelSize: 12
            lineHeight: 0.95
            wrapMode: Text.Wrap
        }
        Flow {
            id: row
            y: (texts.isFull ? 21 : 27) + texts.wordsHeight
            width: parent.width
            spacing: 2

            Repeater {
                model: banner.rewards

                RewardRow {
                    id: reward
                    required property var modelData
                    width: Math.min(reward.most + 6, texts.width)
                    size: banner.rewards.length > 2 ? 18 : 22 // so many may take two lines
                    icon: reward.modelData.icon
                    text: reward.modelData.text
                    tone: Label.Light
                }
            }
        }
    }
}
