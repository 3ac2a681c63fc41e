import QtQuick
import Client.City
import Client.Ui

UIModalStats {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _subject: subject
    _description: description
    _table: table
    _demolishButton: demolish

    PageFrame {
        id: frame
        content: table.y + table.implicitHeight + (demolish.visible ? 84 : 20)
        onCloseClicked: screen.Close()

        Title {
            id: subject
            x: 24
            y: 34
            width: frame.width - 48
            height: text === "" ? 0 : 32
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
            horizontalAlignment: Text.AlignHCenter
        }
        Paragraph {
            id: description
            x: 24
            y: subject.y + subject.height + 4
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
