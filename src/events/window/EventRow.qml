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
        visible: title !== ""
    }
    EventCard {
        id: card
        y: header.title === "" ? 0 : header.height + 6 // not header.visible, which is false in a hidden list
        width: row.width
    }
}
