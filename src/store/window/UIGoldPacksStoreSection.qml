pragma ComponentBehavior: Bound
import Client.Store
import Client.Ui

UIPackListSection {
    id: section

    _packGrid: grid

    ScrollGrid {
        id: grid
        anchors.fill: parent
        tileWidth: 170
        tileHeight: 266
        delegate: GoldPackCard {}
    }
}
