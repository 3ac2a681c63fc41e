pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Items
import Client.Ui

UIEventRewardListing {
    id: row

    _header: header
    _reward: reward
    _highlight: highlight
    _title: title
    _items: items

    implicitWidth: 384
    implicitHeight: header.visible ? header.height : reward.height

    ListHeader {
        id: header
        width: row.width
    }
    Card {
        id: reward
        width: row.width
        height: tiles.y + tiles.height + 12

        Rectangle {
            id: highlight
            anchors.fill: parent
            anchors.margins: 4
            color: Theme.gold
            opacity: 0.35
            radius: 6
        }
        Title {
            id: title
            x: 14
            y: 8
            width: parent.width - 28
            elide: Text.ElideRight
        }
        Flow {
            id: tiles
            x: 12
            y: 38
            width: parent.width - 24
            spacing: 6

            RowRepeater {
                id: items
                ItemTile {
                    width: 67
                    height: 67
                }
            }
        }
    }
}
