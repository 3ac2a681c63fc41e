pragma ComponentBehavior: Bound
import QtQuick
import Client.Core
import Client.Quests
import Client.Ui

UIComponentExpandableMission {
    id: row

    _header: header
    _toggleButton: card
    _icon: icon.picture
    _title: title
    _description: description
    _rewards: rewards
    _actionButton: action
    _startButton: start
    _duration: start.priceLabel
    _skipButton: skip

    readonly property real textX: icon.sprite !== "" ? 68 : 36
    readonly property real textWidth: action.x - textX - 8

    implicitWidth: 386
    implicitHeight: isHeader ? header.height : card.height

    ListHeader {
        id: header
        width: row.width
        visible: row.isHeader
    }
    ButtonControl {
        id: card
        width: row.width
        height: row.isFoldable ? top.height + (row.isExpanded ? more.height + 12 : 0) : Math.max(72, more.y + more.height + 8)
        visible: !row.isHeader
        enabled: row.isFoldable
        opacity: 1
        frame: "card"

        Rectangle {
            anchors.fill: parent
            anchors.margins: 3
            visible: !row.isReady
            opacity: 0.6
            radius: 6

            ProjectSpecificColor { colorKey: "Popup Background Medium" }
        }
        Rectangle {
            anchors.fill: parent
            anchors.margins: 3
            visible: row.isReady
            color: Theme.lightReady
            opacity: 0.4
            radius: 6
        }
        Item {
            id: top
            width: card.width
            height: Math.max(60, title.height + 16)

            SpriteImage {
                x: 12
                y: (top.height - height) / 2
                width: 18
                height: 18
                visible: row.isFoldable && icon.sprite === ""
                sprite: "next"
                tint: Theme.softInk
                rotation: row.isExpanded ? 90 : 0

                Behavior on rotation {
                    NumberAnimation {
                        duration: 160
                    }
                }
            }
        }
        Face {
            id: icon
            x: 10
            y: ((row.isFoldable ? top.height : card.height) - height) / 2
            width: 50
            height: 50
        }
        SpriteImage {
            x: icon.x + 30
            y: icon.y + 28
            width: 24
            height: 24
            visible: row.isRunning
            sprite: "time"
            spinning: false
        }
        Label {
            id: title
            x: row.textX
            y: row.isFoldable ? (top.height - height) / 2 : 8
            width: row.textWidth
            wrapMode: Text.Wrap
            maximumLineCount: 3
            lineHeight: 0.9
            elide: Text.ElideRight
            horizontalAlignment: Text.AlignLeft
        }
        Column {
            id: more
            x: row.isFoldable ? 16 : row.textX
            y: row.isFoldable ? top.height : title.y + title.height + 6
            width: row.isFoldable ? card.width - 32 : row.textWidth
            visible: !row.isFoldable || row.isExpanded
            spacing: 8

            Paragraph {
                id: description
                width: parent.width
                visible: row.isFoldable && text !== ""
                font.pixelSize: 15
            }
            Flow {
                width: parent.width
                spacing: row.isFoldable ? 10 : 4

                RowRepeater {
                    id: rewards
                    delegate: MissionReward {}
                }
            }
            Button {
                id: skip
                x: parent.width - width
                height: 40
                kind: ButtonControl.Plain
                text: qsTrId("Skip")
                spends: title.text
            }
        }
    }
    Button {
        id: action
        x: row.width - width - 8
        y: ((row.isFoldable ? top.height : card.height) - height) / 2
        width: 104
        sound: kind === ButtonControl.Green ? ButtonControl.TaskCompletion : ButtonControl.Tap
    }
    PriceButton {
        id: start
        x: action.x
        y: (card.height - height) / 2
        width: action.width
        height: 56
        kind: ButtonControl.Gold
        text: qsTrId("DailyQuestStartButton")
    }
}
