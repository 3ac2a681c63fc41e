pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Messaging
import Client.Ui

UIGroupComponentItemListing {
    id: row

    _day: day
    _icon: icon
    _textLabel: text
    _hourLabel: hour
    _isNewIcon: fresh
    _coordsButton: map
    _items: items

    implicitWidth: 360
    implicitHeight: column.height

    Column {
        id: column
        width: row.width
        spacing: 6
        bottomPadding: 6

        ListHeader {
            id: day
            width: row.width
        }
        Card {
            width: row.width
            height: Math.max(56, text.height + 16) + (tiles.visible ? tiles.height + 8 : 0)

            SpriteImage {
                id: icon
                x: 8
                y: 8
                width: 40
                height: 40
            }
            Paragraph {
                id: text
                x: 56
                y: Math.max(8, (56 - height) / 2)
                width: hour.x - x - 8
                markup: true
            }
            Caption {
                id: hour
                x: (map.visible ? map.x : parent.width) - width - 8
                height: 56
                verticalAlignment: Text.AlignVCenter
            }
            RoundButton {
                id: map
                x: parent.width - width - 8
                y: 8
                width: 40
                height: 40
                kind: ButtonControl.Plain
                icon: "world_view_icon"
            }
            Badge {
                id: fresh
                x: -4
                y: -4
                text: "!"
            }
            Flow {
                id: tiles
                x: 56
                y: parent.height - height - 8
                width: parent.width - 64
                spacing: 6
                visible: items.count > 0

                RowRepeater {
                    id: items
                    ItemTile {
                        width: 60
                        height: 60
                    }
                }
            }
        }
    }
}
