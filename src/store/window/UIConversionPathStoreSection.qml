pragma ComponentBehavior: Bound
import QtQuick
import Client.Store
import Client.Ui

UIConversionPathStoreSection {
    id: section

    _featuredImage: picture
    _featuredFlag: flag
    _rewardTitle: title
    _taskDescription: description
    _taskTitle: task
    _rewards: rewards
    _rechargeButton: recharge
    _claimButton: claim
    _infoButton: info

    ScrollArea {
        width: parent.width
        height: buttons.y
        spacing: 6

        Card {
            id: head
            width: section.width
            height: 216

            SpriteImage {
                id: picture
                x: 8
                y: 8
                width: 200
                height: 200
            }
            SpriteImage {
                id: flag
                x: 14
                y: 14
                width: 44
                height: 44
            }
            Title {
                id: title
                x: 216
                y: 12
                width: head.width - x - 12
                height: 124
                wrapMode: Text.WordWrap
                fontSizeMode: Text.Fit
                minimumPixelSize: 12
                verticalAlignment: Text.AlignVCenter
            }
            Label {
                id: description
                x: title.x
                y: 136
                width: title.width - (info.visible ? info.width : 0)
                height: 68
                font.weight: Font.Normal
                wrapMode: Text.WordWrap
                fontSizeMode: Text.Fit
                minimumPixelSize: 11
                verticalAlignment: Text.AlignVCenter
            }
            RoundButton {
                id: info
                x: head.width - width - 8
                y: head.height - height - 8
                width: 40
                height: 40
                icon: "info"
            }
        }
        RowRepeater {
            id: rewards
            ProductListing {
                width: section.width
            }
        }
    }
    Column {
        id: buttons
        anchors.horizontalCenter: parent.horizontalCenter
        anchors.bottom: parent.bottom
        topPadding: 10
        bottomPadding: 10

        Label {
            id: task
            width: section.width - 16
            height: 40
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        Button {
            id: recharge
            anchors.horizontalCenter: parent.horizontalCenter
            width: 220
            height: 52
            text: qsTrId("RechargeRewardsButtonAnyPack")
        }
        Button {
            id: claim
            anchors.horizontalCenter: parent.horizontalCenter
            width: 220
            height: 52
            kind: ButtonControl.Green
            sound: ButtonControl.Reward
            text: qsTrId("EventClaimButton")
        }
    }
}
