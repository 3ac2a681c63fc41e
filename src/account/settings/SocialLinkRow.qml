import QtQuick
import Client.Account
import Client.Ui

UISocialLinkListing {
    id: row

    _socialIcon: icon
    _name: name
    _goldLabel: gold
    _reward: reward
    _claimButton: claim
    _redDot: dot
    implicitWidth: 386
    implicitHeight: 72

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 12
        y: 12
        width: 48
        height: 48
    }
    Label {
        id: name
        x: 72
        y: reward.visible ? 10 : 24
        width: claim.x - x - 8
        horizontalAlignment: Text.AlignLeft
        elide: Text.ElideRight
    }
    Row {
        id: reward
        x: 72
        y: 38
        spacing: 4

        SpriteImage {
            width: 24
            height: 24
            sprite: "gold"
        }
        Caption {
            id: gold
            height: 24
            verticalAlignment: Text.AlignVCenter
        }
    }
    Button {
        id: claim
        x: row.width - width - 12
        y: 12
        width: 124
        sound: kind === ButtonControl.Gold ? ButtonControl.Reward : ButtonControl.Tap // gold claims
    }
    Badge {
        id: dot
        x: row.width - width - 6
        y: 2
        text: "!"
    }
}
