import QtQuick
import Client.Store
import Client.Ui

UIComponentWebShopAuthToken {
    id: panel

    _token: token
    _tokenProgressBar: life
    _timeLeft: time
    _refreshButton: refresh
    _copyButton: copy
    implicitWidth: 386
    implicitHeight: 118

    Card {
        anchors.fill: parent
    }
    Label {
        x: 12
        y: 8
        width: panel.width - 24
        text: qsTrId("WebShopTokenTitle")
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
    }
    Frame {
        x: 10
        y: 36
        width: copy.x - x - 8
        height: 44
        frame: "field"

        Label {
            id: token
            x: 10
            width: parent.width - 20
            height: parent.height
            elide: Text.ElideMiddle
            verticalAlignment: Text.AlignVCenter
        }
    }
    RoundButton {
        id: copy
        x: refresh.x - width - 6
        y: 36
        width: 44
        height: 44
        icon: "copy"
    }
    RoundButton {
        id: refresh
        x: panel.width - width - 10
        y: 36
        width: 44
        height: 44
        kind: ButtonControl.Plain
        icon: "refresh"
    }
    ProgressBar {
        id: life
        x: 10
        y: 88
        width: panel.width - 20

        Countdown {
            id: time
            width: parent.width
            height: parent.height
            tone: Label.Light
            edged: true
            font.pixelSize: 14
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
}
