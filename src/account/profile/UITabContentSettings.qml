import QtQuick
import Client.Account
import Client.Store
import Client.Ui

UITabContentSettings {
    id: panel

    _scroller: area
    _doors: doors
    _webShopToken: webShop
    implicitHeight: area.contentHeight

    ScrollArea {
        id: area
        anchors.fill: parent

        MenuDoors {
            RowRepeater {
                id: doors
                delegate: MenuDoor {}
            }
        }
        Item {
            width: area.width
            height: webShop.visible ? webShop.height + 12 : 0

            WebShopTokenPanel {
                id: webShop
                y: 12
                width: parent.width
            }
        }
    }
}
