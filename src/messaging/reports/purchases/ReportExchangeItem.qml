import Client.Items
import Client.Messaging
import Client.Ui

UIReportComponentExchangeItem {
    id: row

    _removedItem: removed
    _receivedItem: received

    implicitWidth: 320
    implicitHeight: 108

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: removed
        x: row.width / 2 - width - 36
        y: 14
    }
    SpriteImage {
        x: (row.width - width) / 2
        y: 38
        width: 32
        height: 32
        sprite: "next"
        tint: Theme.softInk
    }
    ItemTile {
        id: received
        x: row.width / 2 + 36
        y: 14
    }
}
