pragma ComponentBehavior: Bound
import QtQuick
import Client.Store
import Client.Ui

UISubscriptionInformation {
    id: screen

    component Block: Column {
        id: block
        property alias title: header.title
        readonly property RowRepeater rows: repeater
        width: area.width
        visible: repeater.count > 0
        spacing: 2

        ListHeader {
            id: header
            width: block.width
        }
        RowRepeater {
            id: repeater
            SubscriptionInformationRow {
                width: block.width
            }
        }
    }

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _perksAndPermanentBuffs: always.rows
    _dailyItems: daily.rows
    _monthlyIncrease: growing.rows
    _subscribeInformationText: notice
    _purchaseButton: buy
    _purchaseButtonPriceLabel: buy.priceLabel
    _collectButton: collect
    _unsubscribeButton: cancel
    _resubscribeButton: renew

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(screen.height - 80, area.contentHeight + 150)
        onCloseClicked: screen.Close()

        ScrollArea {
            id: area
            x: 20
            y: 40
            width: frame.width - 40
            height: buy.y - y - 10

            Block {
                id: always
                title: qsTrId("autoRenewableSubscriptionBaseBonuses")
            }
            Block {
                id: daily
                title: qsTrId("autoRenewableSubscriptionDailyLoot")
            }
            Block {
                id: growing
                title: qsTrId("autoRenewableSubscriptionAdditionalBuffsTitle")
            }
            Paragraph {
                id: notice
                width: area.width
                markup: true
                opensLinks: true
                linkColor: Theme.link
                tone: Label.SoftInk
                font.pixelSize: 14
            }
        }
        PriceButton {
            id: buy
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 22
            width: 200
        }
        Button {
            id: collect
            x: 20
            y: buy.y
            width: (frame.width - 48) / 2
            height: 56
            kind: ButtonControl.Green
            sound: ButtonControl.Reward
        }
        Button {
            id: cancel
            x: frame.width - width - 20
            y: buy.y
            width: collect.width
            height: 56
            kind: ButtonControl.Plain
            text: qsTrId("autoRenewableSubscriptionUnsubscribe")
        }
        Button {
            id: renew
            x: cancel.x
            y: buy.y
            width: collect.width
            height: 56
            text: qsTrId("autoRenewableSubscriptionReSubscribe")
        }
    }
}
