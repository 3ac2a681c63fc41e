import Client.Commanders
import Client.Ui

UIWindowCommanderPopup {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    commandersScrollRect: grid

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(grid.contentHeight + 70, screen.height - 160)
        title: qsTrId("Commanders")
        onCloseClicked: screen.Close()

        ScrollGrid {
            id: grid
            x: 22
            y: 44
            width: frame.width - 44
            height: frame.height - 66
            cellWidth: width / 3
            cellHeight: 128
            delegate: CommanderTile {
                named: true
            }
        }
    }
}
