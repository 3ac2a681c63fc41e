pragma ComponentBehavior: Bound
import QtQuick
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
    Label {
        anchors.centerIn: grid
        width: grid.width - 48
        visible: grid.count === 0
        text: qsTrId("InventoryEmpty")
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignHCenter
    }
}
