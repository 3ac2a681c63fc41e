pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Ui

UIModalGameOptions {
    id: panel

    _scroller: area
    _switches: switches
    _changeLanguage: language
    _personalize: personalize
    _pushNotifications: notifications
    _blockedUsers: blocked
    implicitHeight: area.contentHeight

    ScrollArea {
        id: area
        anchors.fill: parent

        RowRepeater {
            id: switches
            delegate: OptionsToggle {
                width: area.width
            }
        }
        Item {
            width: 1
            height: 4
        }
        Button {
            id: language
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("GameLanguageTitle")
        }
        Button {
            id: notifications
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("PushNotifications")
        }
        Button {
            id: personalize
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("ChatBubblePersonalize")
        }
        Button {
            id: blocked
            width: area.width
            kind: ButtonControl.Plain
            text: qsTrId("BlockedUsers")
        }
    }
}
