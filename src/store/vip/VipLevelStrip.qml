import QtQuick
import Client.Store
import Client.Ui

UIVipMyLevelHelper {
    id: strip

    _vipLevel: level
    _vipGlow: crown
    _progressBar: progress
    _addPointsButton: add
    implicitWidth: 386
    implicitHeight: 64

    Card {
        anchors.fill: parent
    }
    Glory {
        id: glory
        anchors.centerIn: crown
        width: 180
        height: 180
    }
    SpriteImage {
        id: crown
        x: 10
        y: 8
        width: 48
        height: 48
        sprite: "vip"
    }
    Title {
        id: level
        x: 66
        width: 76
        height: strip.height
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        verticalAlignment: Text.AlignVCenter
    }
    ProgressBar {
        id: progress
        x: 148
        y: (strip.height - height) / 2
        width: add.x - x - 8
        height: 28
        kind: ProgressBarControl.Gold
        onLevelReached: glory.Shine()
    }
    RoundButton {
        id: add
        x: strip.width - width - 10
        y: (strip.height - height) / 2
        width: 44
        height: 44
        kind: ButtonControl.Green
        icon: "plus"
    }
}
