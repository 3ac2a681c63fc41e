import QtQuick
import Client.Account
import Client.Ui

// A sign-in service, and the button that links it.
UIComponentAccountService {
    id: row

    _icon: icon
    _name: name
    _reward: reward
    _button: button
    _achievementsButton: achievements
    _leaderboardsButton: leaderboards
    _notification: dot
    height: 68

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 14
        y: 14
        width: 40
        height: 40
    }
    Column {
        x: 64
        width: buttons.x - x - 8
        anchors.verticalCenter: parent.verticalCenter

        Label {
            id: name
            width: parent.width
            wrapMode: Text.Wrap
            maximumLineCount: 2
            elide: Text.ElideRight
        }
        Row {
            spacing: 4
            visible: reward.text !== ""

            SpriteImage {
                width: 20
                height: 20
                sprite: "gold"
            }
            Caption { id: reward }
        }
    }
    Row {
        id: buttons
        x: row.width - width - 12
        y: 10
        spacing: 8

        RoundButton {
            id: achievements
            icon: "achievements"
        }
        RoundButton {
            id: leaderboards
            icon: "leaderboards"
        }
        Button {
            id: button
            width: 124

            RedDot {
                id: dot
                x: button.width - width
                y: -8
            }
        }
    }
}
