pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Store
import Client.Ui

UIModalAccount {
    id: panel

    _scroller: area
    _username: name
    _userEmail: email
    _copyUsernameButton: copy
    _secureAccount: invitation
    _secureDescription: why
    _secureAccountButton: secure
    _emailNotification: dot
    _passwordButton: password
    _services: services
    _webShopTokenGenerator: webShop
    _logOutButton: logOut
    _deleteAccountButton: deleteAccount
    implicitHeight: area.contentHeight

    ScrollArea {
        id: area
        anchors.fill: parent

        Card {
            width: area.width
            height: 76

            SpriteImage {
                x: 10
                y: 12
                width: 52
                height: 52
                sprite: "profile_menu_account"
            }
            Title {
                id: name
                x: 72
                y: 12
                width: copy.x - x - 8
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 13
                elide: Text.ElideRight
            }
            Label {
                id: email
                x: 72
                y: 42
                width: copy.x - x - 8
                font.pixelSize: 14
                elide: Text.ElideMiddle
            }
            RoundButton {
                id: copy
                x: parent.width - width - 12
                y: 14
                icon: "copy"
            }
        }
        Column {
            id: invitation
            width: area.width
            topPadding: 4
            spacing: 8

            Paragraph {
                id: why
                width: parent.width
                text: qsTrId("EmailRegistrationDescription")
                horizontalAlignment: Text.AlignHCenter
            }
            Button {
                id: secure
                width: parent.width

                RedDot {
                    id: dot
                    x: secure.width - width - 2
                    y: -6
                }
            }
        }
        Button {
            id: password
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("ForgotPassword")
        }
        RowRepeater {
            id: services
            delegate: AccountService {
                width: area.width
            }
        }
        WebShopTokenPanel {
            id: webShop
            width: area.width
        }
        Item {
            width: 1
            height: 4
        }
        Button {
            id: logOut
            width: area.width
            kind: ButtonControl.Plain
        }
        Button {
            id: deleteAccount
            width: area.width
            kind: ButtonControl.Red
            text: qsTrId("DeleteAccountPopupTitle")
        }
    }
}
