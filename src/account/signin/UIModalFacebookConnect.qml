import QtQuick
import Client.Account
import Client.Ui

UIModalFacebookConnect {
    id: screen

    hideCurrent: false
    cancelSelection: sheet.closeButton
    _connectButton: sheet.connectButton
    _tos: sheet.terms
    _introView: sheet.introView
    _goldReward: reward
    _goldRewardHolder: rewardHolder
    _selectAccountView: selection
    _mobileUserName: own.name
    _mobileUserPower: own.power
    _mobileKingdom: own.kingdom
    _selectMobileButton: own.button
    _facebookUserName: other.name
    _facebookUserPower: other.power
    _fbKingdom: other.kingdom
    _selectFacebookButton: other.button

    // One of the two accounts to choose from.
    component City: Card {
        id: city

        property alias title: origin.text
        readonly property Label name: name
        readonly property Label power: power
        readonly property Label kingdom: kingdom
        readonly property Button button: choose

        width: parent.width
        height: 108

        Caption {
            id: origin
            x: 14
            y: 8
        }
        Title {
            id: name
            x: 14
            y: 26
            width: parent.width - 28
            elide: Text.ElideRight
        }
        SpriteImage {
            x: 12
            y: 52
            width: 28
            height: 28
            sprite: "power"
        }
        Label {
            id: power
            x: 44
            y: 56
            width: choose.x - x - 8
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
        }
        Caption {
            id: kingdom
            x: 14
            y: 82
            width: choose.x - x - 8
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            elide: Text.ElideRight
        }
        Button {
            id: choose
            x: parent.width - width - 12
            y: 52
            width: 120
            text: qsTrId("MailSelect")
        }
    }

    ConnectSheet {
        id: sheet
        title: qsTrId("ConnectToFacebook")
        icon: "fb_menu_icon"
        onCloseClicked: screen.Close()

        Frame {
            id: rewardHolder
            width: parent.width
            height: 64
            frame: "card"

            SpriteImage {
                x: 10
                y: 10
                width: 44
                height: 44
                sprite: "gold_l"
            }
            Label {
                id: reward
                x: 64
                width: parent.width - x - 10
                height: parent.height
                wrapMode: Text.WordWrap
                fontSizeMode: Text.Fit
                minimumPixelSize: 12
                verticalAlignment: Text.AlignVCenter
            }
        }

        column.data: Column {
            id: selection
            width: sheet.column.width
            spacing: 12
            visible: false

            Title {
                width: parent.width
                text: qsTrId("SelectAccountTitle")
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
            }
            City {
                id: own
                title: qsTrId("SelectAccountMobile")
            }
            City {
                id: other
                title: qsTrId("SelectAccountFacebook")
            }
        }
    }
}
