pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.Commanders
import Client.Ui

UIWindowCommanderUpgrade {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    commanderButton: commander
    _from: from
    _to: to
    _slider: progress
    _description: description
    itemsListHelper: items
    itemsScrollRect: sources

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(screen.height - 80, 170 + (items.visible ? items : sources).contentHeight)
        onCloseClicked: screen.Close()

        CommanderTile {
            id: commander
            x: 20
            y: 40
            width: 88
            height: 96

            Rectangle {
                anchors.fill: parent
                anchors.margins: 4
                visible: progress.flash > 0
                opacity: 0.6 * progress.flash // the face remains visible
                radius: 6
                color: Theme.light
            }
            Jump {
                id: jump
                who: commander
            }
        }
        Row {
            x: 120
            y: 44
            spacing: 8

            Label {
                id: from
            }
            SpriteImage {
                y: 4
                width: 16
                height: 16
                visible: to.text !== ""
                sprite: "next"
                tint: Theme.softInk
            }
            Label {
                id: to
                tone: Label.Ready
            }
        }
        ProgressBar {
            id: progress
            x: 120
            y: 72
            width: frame.width - 140
            height: 26
            onLevelReached: {
                jump.restart();
                glory.Sparkle();
            }
        }
        Label {
            id: description
            x: 120
            y: 102
            width: frame.width - 140
            height: 40
            tone: Label.SoftInk
            font.pixelSize: 14
            wrapMode: Text.WordWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
        }
        ScrollList {
            id: items
            x: 20
            y: 148
            width: frame.width - 40
            height: frame.height - 170
            delegate: UseItemRow {}
        }
        ScrollList {
            id: sources
            x: 20
            y: 148
            width: frame.width - 40
            height: frame.height - 170
            visible: false
            delegate: ValueRow { explained: true }
        }
        Glory {
            id: glory
            anchors.centerIn: commander
            width: 240
            height: 240
        }
    }
}
