import Client.Alliances
import Client.Messaging
import Client.Ui

UIMailReportAvAMatchmaking {
    id: view

    _scrollArea: members
    _componentDescription: description
    _layout: members

    ReportDescription {
        id: description
        width: view.width
        height: implicitHeight
    }
    ScrollList {
        id: members
        y: description.height + 12
        width: view.width
        height: view.height - y
        spacing: 0
        delegate: PlayerRow {}
    }
}
