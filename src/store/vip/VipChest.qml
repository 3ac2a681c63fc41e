import QtQuick
import Client.Store
import Client.Ui

UIVipLevelChest {
    id: chest

    _title: title
    _tooltipChestButton: look
    _notification: dot
    _label: notice
    _collectButton: collect
    _priceLabel: price
    implicitWidth: 189
    implicitHeight: 152

    onCollected: jump.restart()

    Jump {
        id: jump
        who: picture
        size: 1.4
    }
    Card {
        anchors.fill: parent
    }
    Label {
        id: title
        x: 8
        y: 8
        width: chest.width - 16
        height: 20
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    ButtonControl {
        id: look
        x: (chest.width - width) / 2
        y: 28
        width: 104 // includes the mark beside the chest
        height: 72
        frame: ""

        SpriteImage {
            id: picture
            anchors.centerIn: parent
            width: 72
            height: 72
            sprite: chest.type === UIVipLevelChest.Vip ? "promo_chest" : "chest_closed"
        }
        Frame {
            x: parent.width - width
            y: 4
            width: 28
            height: 28
            frame: "round-blue"

            SpriteImage {
                anchors.fill: parent
                anchors.margins: 5
                sprite: "info"
            }
        }
    }
    Caption {
        id: notice
        x: 8
        y: 102
        width: chest.width - 16
        height: 44
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Button {
        id: collect
        x: 10
        y: chest.height - height - 6
        width: chest.width - 20
        height: 44
        kind: chest.type === UIVipLevelChest.Vip ? ButtonControl.Gold : ButtonControl.Green
        sound: chest.type === UIVipLevelChest.Vip ? ButtonControl.Tap : ButtonControl.Reward

        Countdown {
            id: price
            width: parent.width
            height: parent.height - 4
            visible: !collect.loading
            tone: collect.frame === "button-gold" ? Label.Ink : Label.Light
            edged: tone === Label.Light
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        RedDot {
            id: dot
            x: collect.width - width + 4
            y: -6
        }
    }
}
