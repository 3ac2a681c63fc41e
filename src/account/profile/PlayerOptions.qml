import Client.Account
import Client.Ui

UIPlayerProfilePlayerOptions {
    id: strip

    _openProfileButton: profile
    _sendMailButton: mail
    _blockButton: block

    implicitHeight: 52

    ButtonGrid {
        width: strip.width

        Button { id: profile; kind: ButtonControl.Plain; text: qsTrId("UserProfile") }
        Button { id: mail; kind: ButtonControl.Plain; icon: "mail"; text: qsTrId("SendMessagePlayerProfileCastlePopUP") }
        Button { id: block; icon: "banned" }
    }
}
