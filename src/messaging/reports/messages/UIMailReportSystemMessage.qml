import Client.Messaging
import Client.Ui

UIMailReportSystemMessage {
    id: view

    _scrollArea: area
    _message: message
    _rewards: rewards
    _collectButton: collect

    ScrollArea {
        id: area
        anchors.fill: parent
        spacing: 12

        Card {
            width: area.width
            height: message.height + 28

            MailMessage {
                id: message
                x: 14
                y: 14
                width: parent.width - 28
            }
        }
        ReportItems {
            id: rewards
            width: area.width
        }
        Button {
            id: collect
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.max(200, implicitWidth)
            kind: ButtonControl.Green
            sound: ButtonControl.Reward
        }
    }
}
