import Client.Messaging
import Client.Ui

UIMailGroupView {
    id: view

    _scrollArea: reports

    ScrollList {
        id: reports
        anchors.fill: parent
        delegate: GroupReportRow {}
    }
}
