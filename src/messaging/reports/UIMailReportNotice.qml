import QtQuick
import Client.Messaging
import Client.Ui

// A report that only has something to say.
UIMailReportView {
    id: view

    _scrollArea: area
    _componentDescription: description

    ScrollArea {
        id: area
        anchors.fill: parent

        ReportDescription {
            id: description
            width: area.width
        }
    }
}
