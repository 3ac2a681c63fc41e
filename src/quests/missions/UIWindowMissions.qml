import QtQuick
import Client.Items
import Client.Quests
import Client.Ui

UIWindowMissions {
    id: screen

    cancelSelection: frame.closeButton
    _titleText: frame.titleLabel
    _tabs: tabs
    _dailyTasksStatus: tasks
    _timerProgress: timer
    _scroller: list
    _noMissionsText: nothing
    _refreshStatus: renewal
    _refreshButton: refresh
    _collectAllButton: collect

    readonly property bool hasFooter: renewal.visible || collect.visible

    PageFrame {
        id: frame
        onCloseClicked: screen.Close()

        TabBar {
            id: tabs
            x: 20
            y: 36
            width: frame.width - 40
            areIcons: true
        }
        DailyTasksPanel {
            id: tasks
            x: 20
            y: 88
            width: frame.width - 40
        }
        TimerProgress {
            id: timer
            x: 20
            y: 86
            width: frame.width - 40
        }
        ScrollList {
            id: list
            x: 20
            y: tasks.visible ? tasks.y + tasks.height + 8 : timer.visible ? timer.y + timer.height + 6 : 88
            width: frame.width - 40
            height: (screen.hasFooter ? collect.y - 8 : frame.height - 20) - y
            delegate: MissionRow {}
        }
        Paragraph {
            id: nothing
            anchors.centerIn: list
            width: list.width - 48
            horizontalAlignment: Text.AlignHCenter
        }
        Countdown {
            id: renewal
            x: 24
            y: collect.y
            width: 150
            height: 48
            font.pixelSize: 14
            wrapMode: Text.WordWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignLeft
            verticalAlignment: Text.AlignVCenter
        }
        Button {
            id: refresh
            x: collect.visible ? 176 : frame.width - width - 20
            y: collect.y
            width: collect.visible ? 56 : 208
            kind: ButtonControl.Plain
            icon: "refresh_Daily"
        }
        Button {
            id: collect
            x: frame.width - width - 20
            y: frame.height - height - 18
            width: 168
            kind: ButtonControl.Green
            sound: ButtonControl.TaskCompletion
            text: qsTrId("CollectAll")
        }
    }
}
