import QtQuick
import Client.Messaging
import Client.Ui

UIModalWelcomeBack {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    welcomeBackLabel: text
    avatarImage: adviser
    catchUpLaterButton: later
    showMeButton: show
    closeButton: frame.closeButton

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 48
        height: column.height + 80
        title: qsTrId("WelcomeBackLetterPopUpTitle")

        Column {
            id: column
            x: 24
            y: 48
            width: parent.width - 48
            spacing: 16

            SpriteImage {
                id: adviser
                anchors.horizontalCenter: parent.horizontalCenter
                width: 112
                height: 112
            }
            Paragraph {
                id: text
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 12

                Button {
                    id: later
                    width: (column.width - 12) / 2
                    kind: ButtonControl.Plain
                    text: qsTrId("WelcomeBackLetterPopUpButtonLater")
                }
                Button {
                    id: show
                    width: later.width
                    kind: ButtonControl.Green
                    text: qsTrId("WelcomeBackLetterPopUpButtonShow")
                }
            }
        }
    }
}
