import QtQuick
import Client.Account
import Client.Ui

UIPlayerProfilePlayerOptions {
    id: strip

    readonly property real part: (width + 8) / (profile.visible ? 3 : 2) - 8

    _openProfileButton: profile
    _sendMailButton: mail
    _blockButton: block

    implicitHeight: 52

    Row {
        spacing: 8

        Button { id: profile; width: strip.part; kind: ButtonControl.Plain; text: qsTrId("UserProfile") }
        Button { id: mail; width: strip.part; kind: ButtonControl.Plain; icon: "mail"; text: qsTrId("SendMessagePlayerProfileCastlePopUP") }
        Button { id: block; width: strip.part; icon: "banned" }
    }
}
