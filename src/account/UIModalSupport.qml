import QtQuick
import Client.Account
import Client.Ui

UIModalSupport {
    id: screen

    cancelSelection: frame.closeButton
    _languageButton: language
    _paymentsButton: payments
    _lostAccountButton: lostAccount
    _reportBugButton: reportBug
    _feedbackButton: feedback
    _deleteAccountButton: deleteAccount
    _note: note

    PageFrame {
        id: frame
        content: list.contentHeight + 72
        title: qsTrId("ScreenSupportTitle")
        onCloseClicked: screen.Close()

        ScrollArea {
            id: list
            anchors.fill: parent
            anchors.margins: 24
            anchors.topMargin: 48

            Button {
                id: language
                width: list.width
                kind: ButtonControl.Plain
                text: qsTrId("GameLanguageTitle")
            }
            Title {
                topPadding: 12
                text: qsTrId("ScreenSupportContact")
            }
            Button {
                id: payments
                width: list.width
                kind: ButtonControl.Plain
                text: qsTrId("ContactPaymentIssuesButton")
            }
            Button {
                id: lostAccount
                width: list.width
                kind: ButtonControl.Plain
                text: qsTrId("ContactLostAccountButton")
            }
            Button {
                id: reportBug
                width: list.width
                kind: ButtonControl.Plain
                text: qsTrId("ContactReportBugButton")
            }
            Button {
                id: feedback
                width: list.width
                kind: ButtonControl.Plain
                text: qsTrId("ContactFeedbackButton")
            }
            Button {
                id: deleteAccount
                width: list.width
                kind: ButtonControl.Red
                text: qsTrId("ContactDeleteAccountButton")
            }
            // Below the buttons, as they would slide away below the finger when the questions arrive.
            Title {
                topPadding: 12
                visible: note.visible || screen.questions.length > 0
                text: qsTrId("ScreenSupportQuestions")
            }
            Repeater {
                model: screen.questions
                UIComponentExpandableFaq {}
            }
            LoadingNote {
                id: note
                width: list.width
                height: 128
            }
        }
    }
}
