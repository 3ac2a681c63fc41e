import Client.Items
import Client.Ui

UIItemAmountBar {
    id: bar

    _amount: amount
    _useButton: use
    _getAndUseButton: buy
    _getAndUseButtonItemCost: buy.priceLabel
    implicitHeight: 136

    Panel {
        anchors.fill: parent
    }
    AmountPicker {
        id: amount
        x: 12
        y: 10
        width: bar.width - 24
    }
    Button {
        id: use
        anchors.horizontalCenter: parent.horizontalCenter
        y: 64
        width: 200
        height: 60
        text: qsTrId("Use")
        kind: ButtonControl.Green
    }
    PriceButton {
        id: buy
        anchors.horizontalCenter: parent.horizontalCenter
        y: 64
        width: 200
        text: qsTrId("BuyAndUse")
        priceIcon: "gold"
    }
}
