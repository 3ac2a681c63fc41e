import Client.Account
import Client.Ui

UIModalPlayerTitles {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _rows: rows

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(rows.contentHeight + 72, screen.height - 64)
        onCloseClicked: screen.Close()

        ScrollList {
            id: rows
            x: 20
            y: 40
            width: frame.width - 40
            height: frame.height - 64
            delegate: TitlesItem {}
        }
    }
}
