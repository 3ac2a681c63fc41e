import QtQuick
import Client.Items
import Client.Ui

UIItemAction {
    id: action

    _item: item
    _hint: hint
    _useButton: use
    _getAndUseButton: get
    _getAndUseLabel: get.priceLabel

    implicitWidth: 384
    implicitHeight: 160

    ItemTile {
        id: item
        x: 8
        width: 72
        height: 72
    }
    Label {
        id: hint
        x: item.visible ? 92 : 8
        width: action.width - x - 8
        height: 72
        wrapMode: Text.Wrap
        horizontalAlignment: item.visible ? Text.AlignLeft : Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Button {
        id: use
        spends: "item"
        x: (action.width - width) / 2
        y: 92
        width: 220
        text: qsTrId("Use")
    }
    PriceButton {
        id: get
        x: (action.width - width) / 2
        y: 88
        width: 220
        text: qsTrId("BuyAndUse")
        priceIcon: "gold"
    }
}
