pragma ComponentBehavior: Bound
import QtQuick
import Client.Store
import Client.Ui

UIEventStoreSection {
    id: section

    _background: scene.art
    _title: title
    _description: description
    _timeLeft: time
    _scroller: days
    _buyButton: buy
    _claimButton: claim

    PackPicture {
        id: scene

        readonly property real words: width * 0.6 // beside the picture's subject

        width: section.width
        height: 130

        Shade {}
        Title {
            id: title
            x: 12
            y: 16
            width: scene.words
            tone: Label.Light
            edged: true
            font.pixelSize: 24
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 14
        }
        Label {
            id: description
            x: 12
            y: 46
            width: scene.words
            height: 52
            tone: Label.Light
            edged: true
            wrapMode: Text.WordWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            verticalAlignment: Text.AlignVCenter
        }
        Countdown {
            id: time
            x: 12
            y: 100
            width: parent.width - 24
            tone: Label.Light
            edged: true
            font.pixelSize: 15
        }
    }
    ScrollList {
        id: days
        y: scene.height + 8
        width: section.width
        height: buy.y - y - 8
        delegate: GoldRushDay {}
    }
    Button {
        id: buy
        anchors.horizontalCenter: parent.horizontalCenter
        y: section.height - height
        width: 220
        height: 52
    }
    Button {
        id: claim
        anchors.horizontalCenter: parent.horizontalCenter
        y: buy.y
        width: 220
        height: 52
        kind: ButtonControl.Green
        sound: ButtonControl.Reward
    }
}
