import QtQuick
import Client.Events
import Client.Ui

UIModalEventRewards {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _information: information
    _list: list
    _claimButton: claim

    PageFrame {
        id: frame
        content: list.y + list.contentHeight + (claim.visible ? claim.height + 28 : 20)
        onCloseClicked: screen.Close()

        Paragraph {
            id: information
            x: 20
            y: 34
            width: frame.width - 40
            horizontalAlignment: Text.AlignHCenter
        }
        ScrollList {
            id: list
            x: 20
            y: information.y + information.height + 8
            width: frame.width - 40
            height: (claim.visible ? claim.y - 8 : frame.height - 20) - y
            delegate: EventRewardRow {}
        }
        Button {
            id: claim
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 20
            width: 240
            kind: ButtonControl.Green
            sound: ButtonControl.Reward
            opacity: enabled ? 1 : 0.5
            text: qsTrId("ClaimRewardsButton")
        }
    }
}
