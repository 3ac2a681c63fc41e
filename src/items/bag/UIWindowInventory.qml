import QtQuick
import Client.Items
import Client.Ui

UIWindowInventory {
    id: screen

    cancelSelection: frame.closeButton
    _windowTypeGroup: types
    _toggleSubTabsGroup: pages
    _scroller: list
    _emptyState: nothing
    _bottomMenu: bar

    PageFrame {
        id: frame
        title: qsTrId("Items")
        onCloseClicked: screen.Close()

        TabBar {
            id: types
            x: 20
            y: 36
            width: frame.width - 40
        }
        TabBar {
            id: pages
            x: 20
            y: 88
            width: frame.width - 40
            areIcons: true
        }
        ScrollGrid {
            id: list
            x: 20
            y: 144
            width: frame.width - 40 + gap
            height: (bar.visible ? bar.y - 8 : frame.height - 20) - y
            tileWidth: 84
            tileHeight: types.current === 1 ? 108 : 88 // with prices
            delegate: ItemTile {
                priceIcon: "gold"
            }
        }
        Label {
            id: nothing
            anchors.centerIn: list
            width: list.width - 48
            text: qsTrId("InventoryEmpty")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        InventoryBottomMenu {
            id: bar
            x: 16
            y: frame.height - height - 16
            width: frame.width - 32
            height: implicitHeight
        }
    }
}
