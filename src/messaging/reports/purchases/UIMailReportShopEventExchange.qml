pragma ComponentBehavior: Bound
import Client.Messaging
import Client.Ui

UIMailReportShopEventExchange {
    id: view

    _scrollArea: area
    _componentDescription: description
    _items: items

    ScrollArea {
        id: area
        anchors.fill: parent
        spacing: 12

        ReportDescription {
            id: description
            width: area.width
        }
        RowRepeater {
            id: items
            ReportExchangeItem {
                width: area.width
            }
        }
    }
}
