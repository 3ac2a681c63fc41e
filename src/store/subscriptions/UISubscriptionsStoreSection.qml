import Client.Store
import Client.Ui

UISubscriptionsStoreSection {
    id: section

    _packScroller: list

    ScrollList {
        id: list
        anchors.fill: parent
        spacing: 10
        delegate: SubscriptionCard {}
    }
}
