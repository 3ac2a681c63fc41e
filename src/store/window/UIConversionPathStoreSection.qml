import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIConversionPathStoreSection {
    id: section

    _featuredImage: picture
    _rewardTitle: title
    _taskDescription: description
    _taskTitle: task
    _rewards: rewards
    _rechargeButton: recharge
    _claimButton: claim
    _infoButton: info

    Frame {
        id: scene
        width: section.width
        height: section.height - 300
        frame: "hollow"

        SpriteImage {
            id: picture
            anchors.fill: parent
            anchors.margins: 10
        }
    }
    Title {
        id: title
        x: 8
        y: scene.height + 10
        width: section.width - 16
        height: 52
        wrapMode: Text.Wrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 13
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Label {
        id: description
        x: 8
        y: title.y + 54
        width: section.width - 16
        height: 40
        font.weight: Font.Normal
        wrapMode: Text.Wrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 12
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: description.y + 44
        spacing: 8

        RowRepeater {
            id: rewards
            ItemTile {
                width: 76
                height: 76
            }
        }
    }
    Label {
        id: task
        x: 8
        y: section.height - 96
        width: section.width - 16
        height: 36
        tone: Label.SoftInk
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Button {
        id: recharge
        anchors.horizontalCenter: parent.horizontalCenter
        y: section.height - height
        width: 200
        height: 52
        text: qsTrId("RechargeRewardsButtonAnyPack")
    }
    Button {
        id: claim
        anchors.horizontalCenter: parent.horizontalCenter
        y: section.height - height
        width: 200
        height: 52
        kind: ButtonControl.Green
        text: qsTrId("EventClaimButton")
    }
    RoundButton {
        id: info
        x: section.width - width - 8
        y: 8
        width: 40
        height: 40
        kind: ButtonControl.Plain
        icon: "info"
    }
}
