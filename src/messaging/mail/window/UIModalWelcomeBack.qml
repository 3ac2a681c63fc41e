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

    SheetFrame {
        id: frame
        width: screen.width - 48
        title: qsTrId("WelcomeBackLetterPopUpTitle")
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
                width: (frame.inner - 12) / 2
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
