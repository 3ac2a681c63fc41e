import Client.Events
import Client.Ui

UIEventPrizeChests {
    _slider: panel.pointsBar
    _sliderDescription: panel.pointsLabel
    _prizeItemsHolder: panel.chestRows
    implicitWidth: panel.implicitWidth
    implicitHeight: panel.implicitHeight

    ChestPanel {
        id: panel
        anchors.fill: parent
    }
}
