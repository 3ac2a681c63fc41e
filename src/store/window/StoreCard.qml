import QtQuick
import Client.Store

UIStoreCard {
    id: card

    _card: content.item as Item
    implicitHeight: content.height

    Loader {
        id: content
        width: card.width
        sourceComponent: card.isSubscription ? subscription : pack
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
