import Client.Items
import Client.Ui

UIModalItemInformation {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _itemTitle: frame.titleLabel
    _rarityLabel: rarity
    _itemsSelector: bar

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: bar.y + bar.height + 20
        onCloseClicked: screen.Close()

        Caption {
            id: rarity
            anchors.horizontalCenter: parent.horizontalCenter
            y: 44
        }
        InventoryBottomMenu {
            id: bar
            x: 18
            y: 70
            width: frame.width - 36
            height: implicitHeight
        }
    }
}
