import Client.Messaging
import Client.Ui

UIMailReportAllianceResearch {
    id: view

    _scrollArea: area
    _componentDescription: description
    _treeItem: research

    ScrollArea {
        id: area
        anchors.fill: parent
        spacing: 16

        ReportDescription {
            id: description
            width: area.width
        }
        TreeItem {
            id: research
            anchors.horizontalCenter: parent.horizontalCenter
            width: 144
        }
    }
}
