import QtQuick
import Client.Events
import Client.Items
import Client.Ui

UIShopEventItemListing {
    id: row

    _tradeItemListing: item
    _name: name
    _remainingLabel: left
    _token1Listing: common
    _token2Listing: rare
    _tradeButton: trade
    _useXButton: several
    implicitHeight: 104

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: item
        x: 8
        y: 12
        width: 80
        height: 80
    }
    Label {
        id: name
        x: 98
        y: 10
        width: (several.visible ? several.x : trade.x) - x - 8
        height: 36
        font.pixelSize: 16
        lineHeight: 0.9
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 12
        elide: Text.ElideRight
    }
    Caption {
        id: left
        x: 98
        y: 47
        width: name.width
        elide: Text.ElideRight
    }
    Row {
        x: 96
        y: 68
        spacing: 6

        TokenPrice {
            id: common
        }
        TokenPrice {
            id: rare
        }
    }
    Button {
        id: trade
        spends: name.text
        x: row.width - width - 8
        y: 24
        width: 100
        kind: ButtonControl.Green
        text: qsTrId("ShopEventTradeButton")
    }
    Button {
        id: several
        spends: name.text
        x: trade.x - width - 4
        y: trade.y
        width: 52
        kind: ButtonControl.Plain
    }
}
