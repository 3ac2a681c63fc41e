import QtQuick
import Client.Events
import Client.Items
import Client.Ui

UITasksEventActions {
    id: panel

    isWhole: true
    _prizesStatus: chests
    _dayTabs: tabs
    _tasks: tasks
    _lockedDetails: locked
    _unlockAtText: when
    _timerText: time
    _previewRewards: preview

    EventPrizeChests {
        id: chests
        width: panel.width
    }
    TabBar {
        id: tabs
        y: chests.height + 8
        width: panel.width
    }
    ScrollList {
        id: tasks
        y: tabs.y + tabs.height + 8
        width: panel.width
        height: panel.height - y
        delegate: EventTaskRow {}
    }
    ScrollArea {
        id: locked
        anchors.fill: tasks

        SpriteImage {
            anchors.horizontalCenter: parent.horizontalCenter
            width: 56
            height: 56
            sprite: "locked_building_indicator"
        }
        Label {
            id: when
            width: parent.width
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Countdown {
            id: time
            width: parent.width
            tone: Label.SoftInk
            font.pixelSize: 20
            horizontalAlignment: Text.AlignHCenter
        }
        ListHeader {
            width: parent.width
            title: qsTrId("FiveDayTasksEventPreviewRewards")
        }
        Flow {
            width: parent.width
            spacing: 6

            RowRepeater {
                id: preview
                delegate: ItemTile {
                    width: 72
                    height: 72
                }
            }
        }
    }
}
