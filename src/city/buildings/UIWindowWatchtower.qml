import QtQuick
import Client.City
import Client.Ui

UIWindowWatchtower {
    id: panel

    _scrollerContainer: list
    _noIncomingMarches: quiet
    implicitHeight: quiet.visible ? quiet.y + quiet.height + 24 : list.contentHeight

    ScrollList {
        id: list
        anchors.fill: parent
        delegate: IncomingRow {}
    }
    Paragraph {
        id: quiet
        y: 24
        width: panel.width
        text: qsTrId("NoIncomingMarches")
        horizontalAlignment: Text.AlignHCenter
    }
}
