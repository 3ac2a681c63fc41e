import Client.Messaging
import Client.Ui

// A report that only consists of text.
UIMailReportView {
    id: view

    _scrollArea: area
    _componentDescription: description

    ScrollArea {
        id: area
        anchors.fill: parent

        Card {
            width: area.width
            height: description.height + 28

            ReportDescription {
                id: description
                x: 14
                y: 14
                width: parent.width - 28
            }
        }
    }
}
