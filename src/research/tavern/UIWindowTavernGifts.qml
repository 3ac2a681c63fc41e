import QtQuick
import Client.Items
import Client.Research
import Client.Ui

UIWindowTavernGifts {
    id: screen

    hideCurrent: false
    cancelSelection: collect
    _rewardsScrollRect: strip
    _collectButton: collect
    _glory: glory

    PrizeGlory {
        id: glory
    }
    WindowFrame {
        anchors.centerIn: parent
        width: screen.width - 24
        height: 234
        title: qsTrId("AdminMessageRewardsCollected")
        closeButton.visible: false

        // A few are centred; more than fit can be scrolled.
        ScrollList {
            id: strip
            x: (parent.width - width) / 2
            y: 52
            width: Math.min(parent.width - 48, strip.count * 82 - 6)
            height: 80
            orientation: ListView.Horizontal
            delegate: ItemTile {
                width: 76
                height: 76
            }
        }
        Button {
            id: collect
            x: (parent.width - width) / 2
            y: 148
            width: 200
            text: qsTrId("Collect")
        }
    }
}
