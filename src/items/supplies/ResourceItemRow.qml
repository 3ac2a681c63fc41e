import QtQuick
import Client.Items
import Client.Ui

UIResourceItemListing {
    id: row

    _item: item
    _name: name
    _total: total
    _goldPriceLabel: price
    _priceInGoldHolder: cost
    implicitHeight: 76

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: item
        x: 8
        y: 6
        width: 64
        height: 64
    }
    Label {
        id: name
        x: 84
        width: total.x - x - 8
        height: row.height
        wrapMode: Text.Wrap
        verticalAlignment: Text.AlignVCenter
    }
    Title {
        id: total
        x: row.width - width - 16
        y: cost.visible ? 12 : (row.height - height) / 2
        tone: Label.Ready
    }
    Row {
        id: cost
        x: row.width - width - 16
        y: 42
        spacing: 4

        SpriteImage {
            width: 22
            height: 22
            sprite: "gold"
        }
        Label {
            id: price
        }
    }
}
