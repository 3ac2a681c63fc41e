pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Ui

UIWindowResources {
    id: screen

    cancelSelection: frame.closeButton
    _windowTitle: frame.titleLabel
    _tabsHolder: tabRow
    _tabs: tabs
    _staminaHolder: stamina
    _itemIcon: icon
    _itemTitle: title
    _itemDescription: description
    _slider: slider
    _increaseButton: more
    _decreaseButton: less
    _amount: amount
    _scroller: list
    _noItemsHolder: nothing
    _noItemsText: nothingText
    _storeButton: store
    _useButton: use
    _getAndUseButton: buy
    _getAndUseButtonItemCost: buy.priceLabel

    PageFrame {
        id: frame
        content: list.y + (nothing.visible ? nothing.height + 48 : list.contentHeight) + 88
        onCloseClicked: screen.Close()

        Row {
            id: tabRow
            x: 20
            y: 36
            spacing: 6

            RowRepeater {
                id: tabs
                ItemTile {
                    width: (screen.width - 88) / 5
                    height: 72
                }
            }
        }
        ProgressBar {
            id: stamina
            x: 20
            y: 42
            width: frame.width - 40
            height: 28
        }
        Card {
            id: choice
            x: 20
            y: tabRow.visible ? 116 : stamina.visible ? 80 : 40
            width: frame.width - 40
            height: 136

            SpriteImage {
                id: icon
                x: 12
                y: 10
                width: 56
                height: 56
            }
            Title {
                id: title
                x: 80
                y: 10
                width: amount.x + amount.width - amount.contentWidth - x - 10
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 12
                elide: Text.ElideRight
            }
            Caption {
                id: description
                x: 80
                y: 38
                width: parent.width - x - 12
                height: 42
                wrapMode: Text.Wrap
                fontSizeMode: Text.Fit
                minimumPixelSize: 11
                elide: Text.ElideRight
            }
            RoundButton {
                id: less
                x: 10
                y: 82
                width: 44
                height: 44
                kind: ButtonControl.Plain
                icon: "minus"
            }
            Slider {
                id: slider
                x: 60
                y: 82
                width: more.x - x - 6
            }
            RoundButton {
                id: more
                x: parent.width - width - 10
                y: 82
                width: 44
                height: 44
                kind: ButtonControl.Plain
                icon: "plus"
            }
            Title {
                id: amount
                x: parent.width - width - 14
                y: title.y
                width: 116
                height: title.height
                tone: Label.Ready // the sum of the rows below, not what the title asks for
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 12
                horizontalAlignment: Text.AlignRight
                verticalAlignment: Text.AlignVCenter
            }
        }
        ScrollList {
            id: list
            x: 20
            y: choice.y + choice.height + 8
            width: frame.width - 40
            height: use.y - y - 8
            delegate: ResourceItemRow {}
        }
        Column {
            id: nothing
            anchors.centerIn: list
            width: list.width - 48
            spacing: 16

            Label {
                id: nothingText
                width: parent.width
                wrapMode: Text.Wrap
                horizontalAlignment: Text.AlignHCenter
            }
            Button {
                id: store
                anchors.horizontalCenter: parent.horizontalCenter
                width: 180
                text: qsTrId("Store")
                icon: "gold"
            }
        }
        Button {
            id: use
            spends: "item"
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 20
            width: 240
            height: 60
            text: qsTrId("Use")
            kind: ButtonControl.Green
        }
        PriceButton {
            id: buy
            anchors.horizontalCenter: parent.horizontalCenter
            y: use.y
            width: 240
            text: qsTrId("BuyAndUse")
            priceIcon: "gold"
        }
    }
}
