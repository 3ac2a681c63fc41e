pragma ComponentBehavior: Bound
import QtQuick
import Client.Ava
import Client.Ui

UIComponentAvAReward {
    id: track

    _title: header
    _slider: bar
    _group: prizes

    implicitHeight: column.height

    Column {
        id: column
        width: track.width
        spacing: 6

        ListHeader {
            id: header
            width: column.width
        }
        ProgressBar {
            id: bar
            width: column.width
            height: 22
            kind: ProgressBarControl.Gold
        }
        RowRepeater {
            id: prizes
            BattlePrizeRow {
                width: column.width
            }
        }
    }
}
