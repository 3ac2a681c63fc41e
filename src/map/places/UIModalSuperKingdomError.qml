import QtQuick
import Client.Items
import Client.Map
import Client.Ui

UIModalSuperKingdomError {
    id: screen

    cancelSelection: frame.closeButton
    _item: item
    _levelStatus: level
    _eventStatus: event
    _itemStatus: owned
    _button: buy
    _priceLabel: buy.priceLabel

    SheetFrame {
        id: frame
        width: screen.width - 48
        title: qsTrId("ConditionsNotMet")
        onCloseClicked: screen.Close()

        ItemTile { id: item; x: (frame.inner - width) / 2; width: 88; height: 88 }
        Column {
            width: parent.width

            ModalInfoRow { id: level; width: parent.width }
            ModalInfoRow { id: event; width: parent.width; title: qsTrId("PlayerEventButton") + ": " + qsTrId("SuperWonderEventTitle") }
            ModalInfoRow { id: owned; width: parent.width; title: qsTrId("SuperWonderTeleport") }
        }
        PriceButton {
            id: buy
            x: (frame.inner - width) / 2
            width: 200
            text: qsTrId("BuyAndUse")
            priceIcon: "gold"
        }
    }
}
