import Client.Messaging
import Client.Ui

UMailReportAllianceDonations {
    id: view

    _scrollArea: members
    _allianceDonationsContent: members

    ScrollList {
        id: members
        anchors.fill: parent
        spacing: 0
        delegate: ReportDonation {}
    }
}
