import QtQuick
import Client.Alliances
import Client.Ui

UIModalAllianceGifts {
    id: panel

    _giftLevelText: level
    _giftLevelSlider: bar
    _scroller: list
    _noGiftsText: nothing
    _clearAllButton: clear
    _collectAllButton: collect

    Panel {
        width: panel.width
        height: 60

        Glory {
            id: glory
            anchors.centerIn: parent
            width: 300
            height: 300
        }
        Label {
            id: level
            x: 14
            width: parent.width - 28
            height: 32
            verticalAlignment: Text.AlignVCenter
        }
        ProgressBar {
            id: bar
            x: 12
            y: 31
            width: parent.width - 24
            kind: ProgressBarControl.Purple
            onLevelReached: glory.Shine()
        }
    }
    ScrollList {
        id: list
        y: 68
        width: panel.width
        height: collect.y - 8 - y
        delegate: GiftRow {}
    }
    Paragraph {
        id: nothing
        anchors.centerIn: list
        width: list.width - 48
        text: qsTrId("NoGifts")
        horizontalAlignment: Text.AlignHCenter
    }
    Button {
        id: clear
        y: collect.y
        width: (panel.width - 8) / 2
        kind: ButtonControl.Plain
        text: qsTrId("ClearAll")
    }
    Button {
        id: collect
        x: clear.visible ? clear.width + 8 : (panel.width - width) / 2
        y: panel.height - height
        width: (panel.width - 8) / 2
        kind: ButtonControl.Green
        sound: ButtonControl.Reward
        text: qsTrId("CollectAll")
    }
}
