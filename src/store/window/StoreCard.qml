import QtQuick
import Client.Store

UIStoreCard {
    id: card

    property real room // the height of the list

    _card: content.item as Item
    implicitHeight: content.height

    Loader {
        id: content
        width: card.width
        sourceComponent: card.isSubscription ? subscription : pack
    }
    Binding {
        target: content.item as StorePackCard
        property: "room"
        value: card.room
    }
    Component {
        id: pack

        StorePackCard {}
    }
    Component {
        id: subscription

        SubscriptionCard {}
    }
}
