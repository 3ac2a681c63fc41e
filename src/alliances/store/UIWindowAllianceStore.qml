import QtQuick
import Client.Alliances
import Client.Items
import Client.Ui

UIWindowAllianceStore {
    id: screen

    cancelSelection: frame.closeButton
    _alliancePoints: points
    _scroller: list
    _emptyState: nothing
    _bottomMenu: bar

    PageFrame {
        id: frame
        content: list.y + (nothing.visible ? 96 : list.contentHeight) + (bar.visible ? bar.height + 24 : 20)
        title: qsTrId("AllianceStore")
        onCloseClicked: screen.Close()

        Panel {
            x: 20
            y: 36
            width: frame.width - 40
            height: 48

            SpriteImage {
                x: points.x - width - 8
                y: 6
                width: 36
                height: 36
                sprite: "alliance_points"
            }
            Label {
                id: points
                x: (parent.width - width + 44) / 2
                height: parent.height
                markup: true
                verticalAlignment: Text.AlignVCenter
            }
        }
        ScrollGrid {
            id: list
            x: 20
            y: 92
            width: frame.width - 40 + gap
            height: (bar.visible ? bar.y - 8 : frame.height - 20) - y
            tileWidth: 84
            tileHeight: 108
            delegate: ItemTile {
                priceIcon: "alliance_points"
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
