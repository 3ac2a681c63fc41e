pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Ui

UIEventSelector {
    id: selector

    _selectorHolder: stages
    _stageName: name
    _stageTime: time
    _infoButton: info
    implicitHeight: 112

    Card {
        anchors.fill: parent
    }
    Row {
        x: 14
        y: 10
        spacing: 10

        RowRepeater {
            id: stages

            UIEventSelectorListing {
                id: tab
                width: Math.min(54, (info.x - 14) / stages.count - 10)
                height: 48
                kind: isSelected ? ButtonControl.Gold : ButtonControl.Plain
                opacity: isLocked ? 0.6 : 1

                Title {
                    anchors.centerIn: parent
                    text: tab.number
                    visible: !tab.isLocked
                    tone: tab.isSelected ? Label.Ink : Label.Light
                    edged: !tab.isSelected
                }
                SpriteImage {
                    anchors.centerIn: parent
                    width: 26
                    height: 26
                    visible: tab.isLocked
                    sprite: "locked_building_indicator"
                }
                SpriteImage {
                    x: tab.width - width + 4
                    y: tab.height - height + 2
                    width: 24
                    height: 24
                    visible: tab.isDone
                    sprite: "check_dropshadow"
                }
                Badge {
                    x: tab.width - width + 5
                    y: -6
                    text: tab.hasPrizes ? "!" : ""
                }
            }
        }
    }
    RoundButton {
        id: info
        x: selector.width - width - 12
        y: 12
        width: 40
        height: 40
        icon: "info"
    }
    Label {
        id: name
        x: 16
        y: 64
        width: selector.width - 32
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
    }
    Countdown {
        id: time
        x: 16
        y: 85
        width: name.width
        tone: Label.SoftInk
        font.pixelSize: 14
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
    }
}
