import QtQuick
import Client.Ui

// An entry of a tree: the picture with its marks, the level below it, and the name.
UITreeItemListing {
    id: item

    _title: title
    _progressText: bar.level
    _button: button
    _statusInProgress: busy
    _statusNew: fresh
    _statusLocked: locked
    _icon: icon
    _slider: bar
    _recommendedItem: recommended
    _notificationCount: waiting
    implicitWidth: 96
    implicitHeight: 124

    ButtonControl {
        id: button
        x: (item.width - width) / 2
        width: 68
        height: 68
        frame: "card"

        SpriteImage {
            id: icon
            anchors.fill: parent
            anchors.margins: 9
            opacity: gray ? 0.6 : 1
        }
        SpriteImage {
            id: locked
            x: parent.width - 26
            y: parent.height - 32
            width: 24
            height: 24
            sprite: "locked_building_indicator"
        }
        Frame {
            id: busy
            x: parent.width - 26
            y: parent.height - 36
            width: 32
            height: 32
            frame: "round-blue"

            SpriteImage {
                anchors.fill: parent
                anchors.margins: 6
                sprite: "time"
            }
        }
        Badge {
            id: fresh
            x: parent.width - 10
            y: -4
            text: "!"
            isHint: true
        }
        SpriteImage {
            id: recommended
            x: -8
            y: -8
            width: 28
            height: 28
            sprite: "star"
        }
        RedDot {
            id: waiting
            x: parent.width - 16
            y: -6
        }
    }
    ProgressBar {
        id: bar

        readonly property Label level: level

        x: (item.width - width) / 2
        y: 64
        width: 72
        height: 18

        Label {
            id: level
            width: parent.width
            height: parent.height
            tone: Label.Light
            edged: true
            font.pixelSize: 13
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Caption {
        id: title
        x: 2
        y: 82
        width: item.width - 4
        height: 42
        tone: Label.Ink
        font.pixelSize: 13
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        lineHeight: 0.85
        wrapMode: Text.WordWrap
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
    }
}
