import QtQuick
import Client.Items
import Client.Research
import Client.Ui

UIWindowBarracks {
    id: panel

    readonly property ButtonControl backButton: training.visible ? training.backButton : null
    readonly property real listTop: job.visible ? job.height + 8 : 0

    _timerProgress: job
    _scroller: troops
    _bottomPopup: training
    implicitHeight: listTop + (training.visible ? training.implicitHeight : troops.contentHeight)

    TimerProgress {
        id: job
        width: panel.width
    }
    ScrollGrid {
        id: troops
        y: panel.listTop
        width: panel.width
        height: panel.height - y
        cellWidth: width / 4 // a type of troops in each column, a tier in each row
        tileHeight: 112
        delegate: TroopTile {}
    }
    TrainingPanel {
        id: training
        y: panel.listTop
        width: panel.width
        height: panel.height - y
        visible: false
    }
}
