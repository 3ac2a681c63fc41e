import QtQuick
import Client.Items
import Client.Ui

UIModalItemsReceived {
    id: screen

    hideCurrent: false
    cancelSelection: ok
    titleLabel: frame.titleLabel
    descriptionLabel: description
    itemsGrid: grid

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: ok.y + 76
        closeButton.visible: false

        Paragraph {
            id: description
            x: 28
            y: 48
            width: frame.width - 56
            horizontalAlignment: Text.AlignHCenter
        }
        // A few are centred; more than two lines scroll.
        ScrollGrid {
            id: grid
            x: (frame.width - width) / 2
            y: description.y + description.height + 12
            width: Math.min(4, Math.max(1, grid.count)) * 88
            height: Math.min(2, Math.ceil(grid.count / 4)) * 88
            cellWidth: 88
            cellHeight: 88
            delegate: ItemTile {}
        }
        Button {
            id: ok
            x: (frame.width - width) / 2
            y: grid.y + grid.height + 12
            width: 200
            text: qsTrId("Ok")
            onClicked: screen.Close()
        }
    }
}
