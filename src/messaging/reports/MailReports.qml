import QtQuick
import Client.Messaging

UIMailReportsView {
    id: view

    _header: header
    _viewHolder: holder

    MailReportHeader {
        id: header
        width: view.width
    }
    Item {
        id: holder
        y: header.height + 12
        width: view.width
        height: view.height - y
    }
}
