import QtQuick
import Client.Items
import Client.Ui

UIInventoryBottomMenu {
    id: bar

    _item: item
    _itemTitle: title
    _itemDescription: description
    wagonContent: contents
    wagonItemsRoot: packed
    _amount: amount
    _useButton: use
    _buyButton: buy
    _buyButtonItemCost: buy.priceLabel
    _buyButtonIcon: buy.priceImage
    _switchButton: other
    implicitHeight: parts.height + 20

    Panel {
        anchors.fill: parent
    }
    Column {
        id: parts
        x: 12
        y: 10
        width: bar.width - 24
        spacing: 8

        Item {
            width: parts.width
            height: Math.max(72, description.y + description.height)

            ItemTile {
                id: item
                width: 72
                height: 72
            }
            Label {
                id: title
                x: 82
                width: parts.width - x
                height: 22
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 12
                elide: Text.ElideRight
            }
            Caption {
                id: description
                x: 82
                y: 22
                width: (other.visible ? other.x - 8 : parts.width) - x
                wrapMode: Text.WordWrap
            }
            Button {
                id: other
                x: parts.width - width
                y: 28
                width: 88
                height: 44
                kind: ButtonControl.Plain
            }
        }
        Flickable {
            id: contents
            width: parts.width
            height: 52
            contentWidth: row.width
            clip: true
            boundsBehavior: Flickable.StopAtBounds

            Row {
                id: row
                spacing: 4

                RowRepeater {
                    id: packed
                    ItemTile {
                        width: 52
                        height: 52
                    }
                }
            }
        }
        AmountPicker {
            id: amount
            width: parts.width
        }
        Button {
            id: use
            spends: title.text
            x: (parts.width - width) / 2
            width: 200
            height: 52
            text: qsTrId("Use")
            kind: ButtonControl.Green
        }
        PriceButton {
            id: buy
            x: (parts.width - width) / 2
            width: 200
        }
    }
}
