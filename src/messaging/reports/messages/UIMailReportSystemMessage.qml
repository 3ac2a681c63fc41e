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
        width: view.width
        height: view.height - (collect.visible ? collect.height + area.spacing : 0)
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
    }
    Button { // always in sight, as a gift that isn't collected expires
        id: collect
        x: (view.width - width) / 2
        y: Math.min(area.contentHeight + area.spacing, view.height - height)
        width: Math.max(200, implicitWidth)
        kind: ButtonControl.Green
        sound: ButtonControl.Reward
    }
}
