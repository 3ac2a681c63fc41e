pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Alliances
import Client.Ui

UIModalReferral {
    id: panel

    _tabs: tabs
    _infoContent: info
    _personalReferralId: ownCode
    _copyButton: copy
    _shareButton: share
    _verifyFriendReferIdObject: entry
    _verifyDescription: description
    _verifyReferralId: friendCode
    _verifyButton: verify
    _referrerListing: referrer
    _rewardsButton: rewards
    _referralsContent: referrals
    _referralsContentListing: list
    _note: note
    implicitHeight: info.y + Math.max(info.contentHeight, referrals.visible ? list.contentHeight : 0)

    TabBar {
        id: tabs
        width: parent.width
    }
    ScrollArea {
        id: info
        y: 52
        width: parent.width
        height: parent.height - y

        Title {
            text: qsTrId("ReferralYourCode")
        }
        Item {
            width: info.width
            height: 52

            Frame {
                width: copy.x - 8
                height: 48
                frame: "field"

                Label {
                    id: ownCode
                    anchors.fill: parent
                    anchors.leftMargin: 12
                    anchors.rightMargin: 12
                    font: Theme.titleFont
                    fontSizeMode: Text.HorizontalFit
                    minimumPixelSize: 10
                    horizontalAlignment: Text.AlignHCenter
                    verticalAlignment: Text.AlignVCenter
                }
            }
            RoundButton {
                id: copy
                x: parent.width - width
                width: 48
                height: 48
                icon: "copy"
            }
        }
        Button {
            id: share
            width: info.width
            text: qsTrId("InviteFriends")
        }
        Column {
            id: entry
            width: info.width
            topPadding: 8
            spacing: 8

            Paragraph {
                id: description
                width: parent.width
            }
            Item {
                width: parent.width
                height: 48

                InputField {
                    id: friendCode
                    width: verify.x - 8
                    maximumLength: 40
                    content: InputFieldControl.Code
                    placeholder: qsTrId("ReferralFriendCode")
                    enterButton: verify
                }
                Button {
                    id: verify
                    x: parent.width - width
                    kind: ButtonControl.Green
                    text: qsTrId("Confirm")
                }
            }
        }
        PlayerRow {
            id: referrer
            width: info.width
        }
        Button {
            id: rewards
            width: info.width
            kind: ButtonControl.Plain
            text: qsTrId("ReferralRewards")
        }
    }
    Item {
        id: referrals
        y: 52
        width: parent.width
        height: parent.height - y

        ScrollList {
            id: list
            anchors.fill: parent
            delegate: PlayerRow {
                width: list.width
            }
        }
        LoadingNote {
            id: note
            anchors.fill: parent
            nothing: panel.invitation
        }
    }
}
