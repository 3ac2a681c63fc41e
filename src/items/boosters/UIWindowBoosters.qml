import QtQuick
import Client.Items
import Client.Ui

UIWindowBoosters {
    id: screen

    cancelSelection: frame.closeButton
    _toggleGroup: tabs
    _scroller: list
    _globalBuffTabLabel: event
    _customDescription: info
    _goToSwButton: go

    PageFrame {
        id: frame
        title: qsTrId("BoostersWindow")
        onCloseClicked: screen.Close()

        TabBar {
            id: tabs
            x: 20
            y: 36
            width: frame.width - 40
            areIcons: true
        }
        Title {
            id: event
            x: 28
            y: 90
            width: frame.width - 56
            visible: info.visible
            horizontalAlignment: Text.AlignHCenter
        }
        Label {
            id: info
            x: 28
            y: event.y + event.height
            width: frame.width - 56
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        ScrollList {
            id: list
            x: 20
            y: info.visible ? info.y + info.height + 8 : 92
            width: frame.width - 40
            height: (go.visible ? go.y - 8 : frame.height - 20) - y
            delegate: BoosterRow {}
        }
        Button {
            id: go
            anchors.horizontalCenter: parent.horizontalCenter
            y: frame.height - height - 20
            width: 240
            text: qsTrId("SuperWonderWonderName")
        }
    }
}
