pragma ComponentBehavior: Bound
import QtQuick
import Client.Bonuses
import Client.Items
import Client.Messaging
import Client.Ui

UIReportComponentDonations {
    id: row

    _rank: rank
    _prizes: prizes
    _contributor: contributor

    implicitWidth: 320
    implicitHeight: column.height

    Column {
        id: column
        width: row.width
        topPadding: rank.visible ? 8 : 0
        spacing: 8

        ListHeader {
            id: rank
            width: row.width
        }
        Flow {
            width: row.width
            spacing: 6
            visible: prizes.count > 0

            RowRepeater {
                id: prizes
                ItemTile {
                    width: 72
                    height: 72
                }
            }
        }
        ValueRow {
            id: contributor
            width: row.width
        }
    }
}
