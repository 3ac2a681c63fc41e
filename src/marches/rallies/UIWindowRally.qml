import QtQuick
import Client.Marches
import Client.Ui

UIWindowRally {
    id: panel

    _toggleGroup: tabs
    _scroller: list
    _emptyScreen: nothing
    _emptyTitle: title
    _emptySubTitle: hint
    _joinButton: join
    implicitHeight: nothing.visible ? nothing.y + nothing.height + 24 : list.y + list.contentHeight

    TabBar {
        id: tabs
        width: panel.width
    }
    ScrollList {
        id: list
        y: 52
        width: panel.width
        height: panel.height - y
        clip: true
        delegate: RallyRow {}
    }
    Column {
        id: nothing
        x: 16
        y: 84
        width: panel.width - 32
        spacing: 12

        Title {
            id: title
            width: parent.width
            wrapMode: Text.WordWrap
            horizontalAlignment: Text.AlignHCenter
        }
        Paragraph {
            id: hint
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: join
            anchors.horizontalCenter: parent.horizontalCenter
            width: 240
            text: qsTrId("JoinAlliance")
        }
    }
}
