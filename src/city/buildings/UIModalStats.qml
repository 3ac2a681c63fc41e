import QtQuick
import Client.City
import Client.Ui

UIModalStats {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _description: description
    _table: table
    _demolishButton: demolish

    PageFrame {
        id: frame
        content: table.y + table.implicitHeight + (demolish.visible ? 84 : 20)
        onCloseClicked: screen.Close()

        Paragraph {
            id: description
            x: 24
            y: 40
            width: frame.width - 48
            horizontalAlignment: Text.AlignHCenter
        }
        StatTableView {
            id: table
            x: 20
            y: description.y + description.height + 12
            width: frame.width - 40
            height: frame.height - y - (demolish.visible ? 84 : 20)
        }
        DemolishButton {
            id: demolish
            x: 20
            y: frame.height - 72
            width: frame.width - 40
            visible: false
        }
    }
}
