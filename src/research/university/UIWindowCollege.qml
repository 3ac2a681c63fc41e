import QtQuick
import Client.Items
import Client.Research
import Client.Ui

UIWindowCollege {
    id: panel

    _tabs: tabs
    _timerProgress: job
    _tree: tree

    TimerProgress {
        id: job
        width: panel.width
    }
    TabBar {
        id: tabs
        y: job.visible ? job.height + 8 : 0
        width: panel.width
    }
    TreeView {
        id: tree
        y: tabs.y + tabs.height + 4
        width: panel.width
        height: panel.height - y
    }
}
