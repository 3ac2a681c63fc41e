import QtQuick
import Client.Items
import Client.Ui

UIBlackMarketItem {
    id: cell

    _itemDisplay: item
    _itemName: name
    _oldCostLabel: old
    _exclusiveLabel: exclusive
    _buyButton: buy
    _buyButtonLabel: buy.priceLabel
    _currencyIcon: buy.priceImage
    implicitWidth: 190
    implicitHeight: 232

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: item
        anchors.horizontalCenter: parent.horizontalCenter
        y: 10
        width: 96
        height: 96
    }
    Label {
        id: name
        x: 8
        y: 110
        width: cell.width - 16
        height: 40
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Caption {
        id: old
        anchors.horizontalCenter: parent.horizontalCenter
        y: buy.y - height
        font.strikeout: true
    }
    Caption {
        id: exclusive
        x: 8
        y: buy.y - height
        width: cell.width - 16
        text: qsTrId("LimitedOfferPromoText")
        tone: Label.Ready
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    PriceButton {
        id: buy
        x: 10
        y: cell.height - height - 6
        width: cell.width - 20
        text: qsTrId("Purchase")
    }
}
