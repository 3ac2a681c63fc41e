import QtQuick
import Client.Account
import Client.Ui

UIModalRateAppClaimReward {
    id: screen

    hideCurrent: false
    cancelSelection: ok
    _goldAmount: amount
    _claimButton: ok

    Panel {
        anchors.centerIn: parent
        width: Math.min(screen.width - 32, 400)
        height: column.height + 52

        Column {
            id: column
            x: 28
            y: 28
            width: parent.width - 56
            spacing: 14

            Title {
                width: parent.width
                text: qsTrId("RateMyAppThankYouTitle")
                horizontalAlignment: Text.AlignHCenter
            }
            SpriteImage {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 112
                height: 112
                sprite: "gold_l"
            }
            Title {
                id: amount
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
            }
            Paragraph {
                width: parent.width
                text: qsTrId("RateMyAppThankYouText")
                horizontalAlignment: Text.AlignHCenter
            }
            Button {
                id: ok
                anchors.horizontalCenter: parent.horizontalCenter
                width: 200
                sound: ButtonControl.Reward
                text: qsTrId("Ok")
            }
        }
    }
}
