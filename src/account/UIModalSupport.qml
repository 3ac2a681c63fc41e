import QtQuick
import Client.Account
import Client.Ui

UIModalSupport {
    id: screen

    cancelSelection: close
    _paymentsButton: payments
    _lostAccountButton: lostAccount
    _reportBugButton: reportBug
    _feedbackButton: feedback
    _deleteAccountButton: deleteAccount

    Panel {
        anchors.fill: parent
        anchors.margins: 16

        Title {
            id: title
            x: 24
            y: 24
            text: qsTrId("ScreenSupportTitle")
        }
        Button {
            id: close
            anchors.right: parent.right
            anchors.rightMargin: 16
            y: 12
            width: 48
            implicitWidth: 48
            kind: ButtonControl.Red
            text: "×"
            onClicked: screen.Close()
        }

        Flickable {
            anchors.fill: parent
            anchors.margins: 24
            anchors.topMargin: 72
            contentHeight: list.height
            clip: true

            Column {
                id: list
                width: parent.width
                spacing: 8

                Repeater {
                    model: screen.questions
                    UIComponentExpandableFaq {}
                }
                Title {
                    topPadding: 16
                    text: qsTrId("ScreenSupportContact")
                }
                Button { id: payments; width: list.width; kind: ButtonControl.Plain; text: qsTrId("ContactPaymentIssuesButton") }
                Button { id: lostAccount; width: list.width; kind: ButtonControl.Plain; text: qsTrId("ContactLostAccountButton") }
                Button { id: reportBug; width: list.width; kind: ButtonControl.Plain; text: qsTrId("ContactReportBugButton") }
                Button { id: feedback; width: list.width; kind: ButtonControl.Plain; text: qsTrId("ContactFeedbackButton") }
                Button { id: deleteAccount; width: list.width; kind: ButtonControl.Red; text: qsTrId("ContactDeleteAccountButton") }
            }
        }
    }
}
