pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommanderItems {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _titleLabel: frame.titleLabel
    _noItemsLabel: nothing
    _scroller: list
    _filterButton: filter

    PageFrame {
        id: frame
        content: nothing.visible ? 240 : list.y + list.contentHeight + (filter.visible ? 72 : 20)
        onCloseClicked: screen.Close()

        ScrollList {
            id: list
            x: 16
            y: 36
            width: frame.width - 32
            height: frame.height - (filter.visible ? 108 : 56)
            delegate: CommanderItemRow {}
        }
        Paragraph {
            id: nothing
            anchors.centerIn: parent
            width: frame.width - 80
            text: qsTrId("CommanderSlotNothingFits")
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: filter
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - 68
            width: 200
            height: 46
            kind: ButtonControl.Plain
        }
    }
}
