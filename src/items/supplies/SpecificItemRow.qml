import QtQuick
import Client.Items
import Client.Ui

UISpecificInventoryItem {
    id: row

    _itemDisplay: item
    _itemName: name
    _itemDescription: description
    _actionButton: action
    _goldActionButton: buy
    _itemCost: buy.priceLabel
    implicitHeight: Math.max(100, description.y + description.height + 10)

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: item
        x: 8
        y: 10
        width: 80
        height: 80
    }
    Label {
        id: name
        x: 98
        y: 8
        width: (buy.visible ? buy.x : action.x) - x - 8
        wrapMode: Text.Wrap
    }
    Caption {
        x: 98
        y: name.y + name.height
        id: description
        width: name.width
        wrapMode: Text.Wrap
    }
    Button {
        id: action
        spends: name.text
        x: row.width - width - 8
        y: (row.height - height) / 2
        width: 120
        height: 60
    }
    PriceButton {
        id: buy
        x: row.width - width - 8
        y: action.y
        width: Math.min(implicitWidth, 140)
        priceIcon: "gold"
    }
}
