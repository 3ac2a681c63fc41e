import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIStorePackSubscription {
    id: card

    component Tiles: Item {
        id: group
        property alias title: caption.text
        readonly property Label caption: caption
        readonly property RowRepeater rows: repeater
        height: 98
        visible: repeater.count > 0

        Caption {
            id: caption
            x: 2
        }
        Flickable {
            y: 20
            width: group.width
            height: 72
            contentWidth: line.width
            clip: true
            boundsBehavior: Flickable.StopAtBounds

            Row {
                id: line
                spacing: 6

                RowRepeater {
                    id: repeater
                    ItemTile {
                        width: 72
                        height: 72
                    }
                }
            }
        }
    }

    _packImage: picture.art
    _title: title
    _description: description
    _roundBubble: bubble.label
    _moreInfoButton: info
    _monthlyBenefitsLabel: always.caption
    _purchaseLootScroller: atOnce.rows
    _townBonusScroller: always.rows
    _dailyLootScroller: daily.rows
    _timeLeft: time
    _buyButton: buy
    _priceLabel: buy.priceLabel
    _collectButton: collect
    implicitHeight: loot.y + loot.height + 72

    Card {
        anchors.fill: parent
    }
    PackPicture {
        id: picture
        x: 8
        y: 8
        width: card.width - 16
        height: width * 3 / 8 // the whole picture
    }
    Title {
        id: title
        x: 20
        y: picture.y + picture.height - 40
        width: info.x - x - 8
        height: 40
        tone: Label.Light
        edged: true
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    PackBubble {
        id: bubble
        x: 14
        y: 14
    }
    RoundButton {
        id: info
        x: card.width - width - 20
        y: 8
        width: 44
        height: 44
        icon: "info"
    }
    Label {
        id: description
        x: 14
        y: picture.y + picture.height + 4
        width: card.width - 28
        tone: Label.Ready
        wrapMode: Text.Wrap
    }
    Column {
        id: loot
        x: 12
        y: description.y + (description.text === "" ? 0 : description.height + 4)

        Tiles {
            id: atOnce
            width: card.width - 24
            title: qsTrId("PacksReceiveGold")
        }
        Tiles {
            id: always
            width: card.width - 24
        }
        Tiles {
            id: daily
            width: card.width - 24
            title: qsTrId("autoRenewableSubscriptionDailyLoot")
        }
    }
    Countdown {
        id: time
        x: 14
        y: card.height - 68
        width: buy.x - x - 8
        height: 60
        tone: Label.SoftInk
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 12
        verticalAlignment: Text.AlignVCenter
    }
    PriceButton {
        id: buy
        x: card.width - width - 12
        y: card.height - height - 8
        width: 170
    }
    Button {
        id: collect
        x: buy.x
        y: buy.y
        width: buy.width
        height: 60
        kind: ButtonControl.Green
        sound: ButtonControl.Reward
    }
}
