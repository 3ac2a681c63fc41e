pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIWindowVipShopInventory {
    id: screen

    cancelSelection: frame.closeButton
    _scroller: offers
    _timerLabel: timer
    _bottomMenu: amount

    PageFrame {
        id: frame
        title: qsTrId("VipShopName")
        onCloseClicked: screen.Close()

        VipLevelStrip {
            x: 20
            y: 36
            width: frame.width - 40
        }
        Countdown {
            id: timer
            x: 20
            y: 106
            width: frame.width - 40
            tone: Label.SoftInk
            horizontalAlignment: Text.AlignHCenter
        }
        ScrollList {
            id: offers
            x: 20
            y: 132
            width: frame.width - 40
            height: (amount.visible ? amount.y - 8 : frame.height - 20) - y
            delegate: VipShopRow {}
        }
        Label {
            anchors.centerIn: offers
            width: offers.width - 48
            visible: offers.count === 0
            text: qsTrId("InventoryEmpty")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        InventoryBottomMenu {
            id: amount
            x: 20
            y: frame.height - height - 20
            width: frame.width - 40
        }
    }
}
