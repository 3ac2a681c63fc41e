import Client.City
import Client.Ui

UIStatTable {
    id: table

    _scrollRect: list
    _pinnedHeader: pinned
    implicitHeight: list.contentHeight

    ScrollList {
        id: list
        anchors.fill: parent
        spacing: 0
        delegate: StatRow {}
    }
    StatRow {
        id: pinned
        width: table.width
    }
}
