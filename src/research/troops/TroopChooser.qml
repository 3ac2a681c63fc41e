import QtQuick
import Client.Research
import Client.Ui

UITroopChooser {
    id: chooser

    property alias emptyText: notice.text

    _scroller: list
    _noTroopsLabel: notice
    _selectAllButton: all
    // The extra 2 keep the last row whole when a low-resolution display rounds the height.
    implicitHeight: Math.max(list.contentHeight + 2, 72) + (all.visible ? 44 : 0)

    ScrollList {
        id: list
        width: chooser.width
        height: chooser.height - (all.visible ? 44 : 0)
        delegate: TroopChoice {}
    }
    Paragraph {
        id: notice
        y: 24
        width: chooser.width
        horizontalAlignment: Text.AlignHCenter
    }
    Button {
        id: all
        x: chooser.width - width
        y: chooser.height - height
        width: 128
        height: 40
        kind: ButtonControl.Plain
    }
}
