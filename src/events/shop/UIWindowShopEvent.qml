import QtQuick
import Client.Events
import Client.Ui

UIWindowShopEvent {
    id: screen

    cancelSelection: frame.closeButton
    _windowTitle: frame.titleLabel
    _windowDescription: description
    _headerBackground: scene.picture
    _collectingTimeLeft: collectingTime
    _timeLeft: time
    _scroller: offers
    _howItWorksButton: info

    PageFrame {
        id: frame
        onCloseClicked: screen.Close()

        Scene {
            id: scene
            x: 20
            y: 34
            width: frame.width - 40
            height: 158

            Shade {}
            Label {
                id: description
                x: 12
                y: (collectingTime.visible ? collectingTime.y : time.y) - height - 2
                width: parent.width * 0.55 // leaves room for the picture
                tone: Label.Light
                edged: true
                wrapMode: Text.Wrap
                maximumLineCount: 3
                elide: Text.ElideRight
            }
            Countdown {
                id: collectingTime
                x: 12
                anchors.bottom: time.top
                width: parent.width - 24
                visible: text !== ""
                tone: Label.Light
                edged: true
                font.pixelSize: 15
            }
            Countdown {
                id: time
                x: 12
                y: parent.height - height - 8
                width: parent.width - 24
                tone: Label.Gold
                edged: true
                font.pixelSize: 15
            }
        }
        RoundButton {
            id: info
            x: 30
            y: 44
            width: 40
            height: 40
            icon: "info"
        }
        ScrollList {
            id: offers
            x: 20
            y: scene.y + scene.height + 8
            width: frame.width - 40
            height: frame.height - 20 - y
            delegate: ShopEventRow {}
        }
    }
}
