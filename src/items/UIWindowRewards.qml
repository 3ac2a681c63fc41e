pragma ComponentBehavior: Bound
import QtQuick
import Client.Items
import Client.Ui

UIWindowRewards {
    id: screen

    hideCurrent: false
    cancelSelection: ok
    _rewards: rewards
    _rewardProgress: progress
    _okButton: ok
    _glory: glory

    PrizeGlory {
        id: glory
    }
    SheetFrame {
        title: screen.title !== "" ? screen.title : qsTrId("AdminMessageRewardsCollected")
        closeButton.visible: false
        spacing: 16

        Paragraph {
            width: parent.width
            visible: text !== ""
            text: screen.reason
            horizontalAlignment: Text.AlignHCenter
        }
        // Up to five in a line; fewer are centred.
        Grid {
            anchors.horizontalCenter: parent.horizontalCenter
            columns: Math.min(5, Math.max(1, rewards.count))
            spacing: 6

            RowRepeater {
                id: rewards
                ItemTile {
                    width: rewards.count > 3 ? 70 : 100
                    height: width
                }
            }
        }
        ProgressBar {
            id: progress
            width: parent.width
            visible: screen.isTimer
            kind: ProgressBarControl.Gold
        }
        Button {
            id: ok
            anchors.horizontalCenter: parent.horizontalCenter
            width: 200
            text: qsTrId("Ok")
        }
    }
}
