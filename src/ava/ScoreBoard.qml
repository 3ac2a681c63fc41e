import QtQuick
import Client.Ava
import Client.Ui

UIComponentAvAStatus {
    id: board

    _userSide: own
    _opponentSide: other
    _slider: balance
    _endsInText: time

    implicitWidth: 434
    implicitHeight: 100

    Frame {
        anchors.fill: parent
        frame: "plate"
        solid: true
    }
    Countdown {
        id: time
        x: 12
        y: 4
        width: board.width - 24
        height: 20
        markup: true
        tone: Label.Gold
        font.pixelSize: 14
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    ScoreBoardSide {
        id: own
        x: 12
        y: 22
        width: (board.width - 36) / 2
        height: 62
    }
    ScoreBoardSide {
        id: other
        x: board.width - width - 12
        y: 22
        width: own.width
        height: 62
        isOwn: false
    }
    // The blue part is the own alliance's share of the points.
    ProgressBar {
        x: balance.x
        y: balance.y
        width: balance.width
        height: balance.height
        kind: ProgressBarControl.Red
        fillAmount: 1
    }
    ProgressBar {
        id: balance
        x: 12
        y: 87
        width: board.width - 24
        height: 9
        frame: ""
        kind: ProgressBarControl.Blue
    }
}
