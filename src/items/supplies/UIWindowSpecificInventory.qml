import QtQuick
import Client.Items
import Client.Ui

UIWindowSpecificInventory {
    id: screen

    cancelSelection: frame.closeButton
    _titleText: frame.titleLabel
    _ownedText: owned
    _progressBar: progress
    _progressBarDescription: level
    _scroller: list
    _noItemsText: nothing
    _bottomMenu: amount

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        // As high as its rows, but at least two, up to the screen's height.
        height: Math.min(screen.height - 160, Math.max(206, list.contentHeight) + 6 + list.y + (amount.visible ? amount.height + 22 : 14))
        onCloseClicked: screen.Close()

        Title {
            id: owned
            x: 20
            y: 44
            width: frame.width - 40
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 14
            horizontalAlignment: Text.AlignHCenter
        }
        Glory {
            id: glory
            anchors.centerIn: progress
            width: 300
            height: 300
        }
        ProgressBar {
            id: progress
            x: 20
            y: 64
            width: frame.width - 40
            height: 28
            onLevelReached: glory.Shine()

            Label {
                id: level
                y: -26
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
            }
        }
        ScrollList {
            id: list
            x: 20
            y: owned.visible ? 80 : progress.visible ? 104 : 40
            width: frame.width - 40
            height: (amount.visible ? amount.y - 8 : frame.height - 20) - y
            delegate: SpecificItemRow {}
        }
        Label {
            id: nothing
            anchors.centerIn: list
            width: list.width - 48
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        InventoryBottomMenu {
            id: amount
            x: 20
            y: frame.height - height - 20
            width: frame.width - 40
        }
    }
}
