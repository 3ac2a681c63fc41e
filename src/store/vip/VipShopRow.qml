import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIVipShopInventoryItem {
    id: row

    _itemDisplay: item
    _itemName: name
    _itemsOwned: left
    _tag: tag
    _tagText: discount
    _actionButton: buy
    _actionButtonText: buy.priceLabel
    _currency: buy.priceImage
    implicitHeight: 100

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
        y: 12
        width: buy.x - x - 8
        wrapMode: Text.Wrap
        maximumLineCount: 3
        elide: Text.ElideRight
    }
    Caption {
        id: left
        x: 98
        y: name.y + name.height + 4
        width: name.width
        height: row.height - y - 8
        wrapMode: Text.Wrap
        elide: Text.ElideRight
    }
    PriceButton {
        id: buy
        x: row.width - width - 8
        y: (row.height - height) / 2
        width: 120
        text: qsTrId("Purchase")
    }
    Frame {
        id: tag
        x: buy.x + 4
        y: buy.y - 14
        width: discount.implicitWidth + 14
        height: 22

        Label {
            id: discount
            anchors.centerIn: parent
            tone: Label.Light
            edged: true
            font.pixelSize: 14
        }
    }
}
