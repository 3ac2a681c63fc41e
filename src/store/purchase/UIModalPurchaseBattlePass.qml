import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIModalPurchaseBattlePass {
    id: screen

    cancelSelection: frame.closeButton
    _windowTitle: frame.titleLabel
    _windowDescription: description
    _commanderImage: commander
    _chestImage: chest
    _rewardsScrollRect: rewards
    _unlockButton: unlock
    _price: unlock.priceLabel
    _collectButton: collect

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: 156 + description.y
        onCloseClicked: screen.Close()

        SpriteImage {
            id: commander
            anchors.horizontalCenter: parent.horizontalCenter
            y: 40
            width: 240
            height: 240
            visible: sprite !== ""
        }
        SpriteImage {
            id: chest
            anchors.horizontalCenter: parent.horizontalCenter
            y: 40
            width: 140
            height: 140
            visible: sprite !== ""
        }
        ScrollList {
            id: rewards
            x: (frame.width - width) / 2
            y: commander.visible ? 288 : chest.visible ? 188 : 44
            width: Math.min(frame.width - 40, rewards.count * 102 - 6)
            height: 96
            orientation: ListView.Horizontal
            delegate: ItemTile {
                width: 96
                height: 96
            }
        }
        Label {
            id: description
            x: 24
            y: rewards.y + rewards.height + 10
            width: frame.width - 48
            height: 48
            wrapMode: Text.WordWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 12
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        PriceButton {
            id: unlock
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 24
            width: 200
            text: qsTrId("UnlockButton")
        }
        Button {
            id: collect
            anchors.horizontalCenter: parent.horizontalCenter
            y: unlock.y
            width: 200
            height: 60
            kind: ButtonControl.Green
            sound: ButtonControl.Reward
            text: qsTrId("Collect")
        }
    }
}
