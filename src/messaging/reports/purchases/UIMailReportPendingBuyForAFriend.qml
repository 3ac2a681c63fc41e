import QtQuick
import Client.Messaging
import Client.Ui

UIMailReportPendingBuyForAFriend {
    id: view

    _scrollArea: area
    _componentDescription: description
    _lootItems: items
    _acceptButton: accept
    _declineButton: decline
    _giftStatus: status

    ScrollArea {
        id: area
        anchors.fill: parent
        spacing: 12

        ReportDescription {
            id: description
            width: area.width
        }
        ReportItems {
            id: items
            width: area.width
        }
        Countdown {
            id: status
            width: area.width
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            spacing: 12

            Button {
                id: decline
                width: 150
                height: 48
                kind: ButtonControl.Red
                text: qsTrId("MailReject")
                spends: "gift"
            }
            Button {
                id: accept
                width: 150
                height: 48
                kind: ButtonControl.Green
                text: qsTrId("AllianceAcceptButton")
                spends: "gift"
            }
        }
    }
}
