import QtQuick
import Client.Store
import Client.Ui

UIPackListSection {
    id: section

    _packScroller: list

    ScrollList {
        id: list
        anchors.fill: parent
        spacing: 10
        delegate: StorePackCard {
            width: list.width
        }
    }
}
