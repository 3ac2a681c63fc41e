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
    _glory: glory

    PrizeGlory {
        id: glory
    }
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
            x: (frame.width - width) / 2 + 4 // the tiles are 8 narrower than their cells
            y: description.y + description.height + 12
            width: Math.min(3, Math.max(1, grid.count)) * 124
            height: Math.min(2, Math.ceil(grid.count / 3)) * 118
            clip: count > 6 // only then, as the pieces fly in larger than their cells
            cellWidth: 124
            cellHeight: 118
            delegate: ItemTile {
                width: 116 // for names such as "Schlachtbanner"
                height: 110
                nameLines: 2
            }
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
