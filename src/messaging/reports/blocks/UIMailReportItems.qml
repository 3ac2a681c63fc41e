import Client.Messaging
import Client.Ui

UIMailReportItems {
    id: view

    _scrollArea: area
    _componentDescription: description
    _lootItems: items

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
    }
}
