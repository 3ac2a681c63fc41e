import Client.Quests
import Client.Ui

UIDailyTasksStatus {
    _slider: panel.pointsBar
    _description: panel.pointsLabel
    _chests: panel.chestRows
    implicitWidth: panel.implicitWidth
    implicitHeight: panel.implicitHeight

    ChestPanel {
        id: panel
        anchors.fill: parent
    }
}
