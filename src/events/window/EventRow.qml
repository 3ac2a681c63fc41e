import QtQuick
import Client.Events
import Client.Ui

UIEventRow {
    id: row

    _header: header
    _card: card
    implicitWidth: 396
    implicitHeight: card.y + card.height

    ListHeader {
        id: header
        width: row.width
    }
    EventCard {
        id: card
        y: header.visible ? header.height + 6 : 0
        width: row.width
    }
}
