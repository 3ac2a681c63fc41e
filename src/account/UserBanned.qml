import Client.Account
import Client.Ui

UIUserBanned {
    _timerText: timer
    _reasonText: notice.textLabel
    _supportButton: support

    anchors.fill: parent
    visible: false

    Notice {
        id: notice
        anchors.fill: parent
        icon: "banned"
        title: qsTrId("ScreenBannedTitle")

        Title {
            id: timer
            anchors.horizontalCenter: parent.horizontalCenter
            color: Theme.missing
        }
        Button {
            id: support
            anchors.horizontalCenter: parent.horizontalCenter
            kind: ButtonControl.Plain
            text: qsTrId("ScreenBannedSupport")
        }
    }
}
