import QtQuick
import Client.Events
import Client.Ui

UIEventDetails {
    id: details

    property alias isOnPicture: prizes.isOnPicture

    _eventDetailsListing: head
    _scrollRect: prizes
    _wholeHolder: whole

    EventCard {
        id: head
        width: details.width
    }
    Item {
        id: whole
        y: head.height + 6
        width: details.width
        height: details.height - y
    }
    ScrollList {
        id: prizes
        y: head.height + 6
        width: details.width
        height: details.height - y
        delegate: EventPrizeRow {}
        header: EventOverview {
            width: parent ? parent.width : 0
        }
    }
}
