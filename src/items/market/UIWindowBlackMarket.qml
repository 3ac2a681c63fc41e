pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Ui

UIWindowBlackMarket {
    id: screen

    cancelSelection: frame.closeButton
    _scroller: offers
    _timerLabel: timer
    _note: note
    _refreshItemsButton: refresh
    _refreshCost: refresh.priceLabel

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: 696
        title: qsTrId("BlackMarketTitle")
        onCloseClicked: screen.Close()

        Label {
            x: 20
            y: 44
            width: frame.width - 40
            text: qsTrId("BlackMarketEventDescription")
            horizontalAlignment: Text.AlignHCenter
        }
        Countdown {
            id: timer
            x: 20
            y: 68
            width: frame.width - 40
            tone: Label.SoftInk
            horizontalAlignment: Text.AlignHCenter
        }
        Grid {
            id: grid
            x: 20
            y: 100
            columns: 2
            spacing: 8
            enabled: !refresh.loading // nobody buys what is about to be exchanged
            opacity: enabled ? 1 : 0.5

            RowRepeater {
                id: offers
                BlackMarketItem {
                    width: (frame.width - 48) / 2
                }
            }
        }
        LoadingNote {
            id: note
            x: 20
            y: 100
            width: frame.width - 40
            height: refresh.y - y
            nothing: qsTrId("BlackMarketSoldOut")
        }
        PriceButton {
            id: refresh
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 20
            width: 200
            kind: ButtonControl.Plain
            text: qsTrId("BlackMarketOtherGoods")
            priceIcon: "gold"
        }
    }
}
