import QtQuick
import Client.Store
import Client.Ui

UIPermanentEventStoreSection {
    id: section

    _description: description
    _buyButton: buy
    _priceLabel: buy.priceLabel
    _scroller: rewards

    Label {
        id: description
        x: 4
        width: (buy.visible ? buy.x : section.width) - x - 8
        height: 60
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 12
        verticalAlignment: Text.AlignVCenter
    }
    PriceButton {
        id: buy
        x: section.width - width
        width: 130
        text: qsTrId("Purchase")
    }
    ScrollList {
        id: rewards
        y: 70
        width: section.width
        height: section.height - y
        delegate: GrowthFundRow {}
    }
}
