pragma ComponentBehavior: Bound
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
    Component {
        id: pack

        StorePackCard {
            room: card.room
        }
    }
    Component {
        id: subscription

        SubscriptionCard {}
    }
}
