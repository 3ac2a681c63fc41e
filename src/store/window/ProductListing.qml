import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIComponentStoreProductListing {
    id: row

    property bool isNamed: true // otherwise only a tile
    _itemDisplay: item
    _name: name
    implicitWidth: isNamed ? 350 : 66
    implicitHeight: isNamed ? 60 : width

    Frame {
        anchors.fill: parent
        visible: row.isNamed
        frame: "hollow"
    }
    ItemTile {
        id: item
        x: row.isNamed ? 4 : 0
        y: x
        width: row.height - 2 * y
        height: width
    }
    Label {
        id: name
        x: 70
        width: row.width - x - 10
        height: row.height
        visible: row.isNamed
        wrapMode: Text.WordWrap
        maximumLineCount: 2
        fontSizeMode: Text.Fit
        minimumPixelSize: 12
        verticalAlignment: Text.AlignVCenter
    }
}
