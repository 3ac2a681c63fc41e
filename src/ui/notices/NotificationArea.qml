pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// Where the short notices appear, in front of every screen.
UINotification {
    id: area

    _notification: banner
    _door: door

    UIComponentNotification {
        id: banner
        x: 24
        y: area.isOverWindow ? area.height - height - 24 + 12 * (1 - opacity)
                             : 96 - 12 * (1 - opacity) // below the player's resources
        width: area.width - x - (area.isOverWindow ? 24 : 76)
        height: Math.max(64, texts.height + 24)
        frame: "wood"

        Rectangle {
            x: 6
            y: 8
            width: 4
            height: parent.height - 16
            radius: 2
            color: banner.isGood ? Theme.lightReady : Theme.lightMissing
        }
        SpriteImage {
            id: picture
            x: 20
            y: (banner.height - height) / 2
            width: 40
            height: 40
            visible: sprite !== ""
            sprite: banner.sprite
        }
        ButtonControl {
            id: door
            width: banner.width - 44
            height: banner.height
            visible: banner.isDoor
            frame: ""
        }
        SpriteImage {
            x: banner.width - 34
            y: 12
            width: 18
            height: 18
            sprite: "close"
        }
        Column {
            id: texts
            x: picture.visible ? 72 : 24
            y: (banner.height - height) / 2
            width: banner.width - x - 44
            spacing: 2

            Label {
                width: parent.width
                visible: text !== ""
                text: banner.title
                tone: Label.Gold
                edged: true
                wrapMode: Text.Wrap
                maximumLineCount: 2
                elide: Text.ElideRight
            }
            Label {
                width: parent.width
                visible: text !== ""
                text: banner.description
                tone: Label.Light
                font.pixelSize: 14
                wrapMode: Text.Wrap
                maximumLineCount: 4
                elide: Text.ElideRight
            }
            Grid {
                id: grid
                visible: rewards.count > 0
                columns: rewards.count > 4 ? 2 : 1
                topPadding: 4
                columnSpacing: 8
                rowSpacing: 4

                Repeater {
                    id: rewards
                    model: banner.rewards

                    RewardRow {
                        id: reward
                        required property var modelData
                        width: (texts.width - 8 * (grid.columns - 1)) / grid.columns
                        icon: reward.modelData.icon
                        text: reward.modelData.text
                        tone: Label.Light
                    }
                }
            }
        }
    }
}
