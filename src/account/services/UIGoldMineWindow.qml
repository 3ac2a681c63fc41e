pragma ComponentBehavior: Bound
import QtQuick
import Client.Account
import Client.Ui

UIGoldMineWindow {
    id: panel

    _tabs: tabs
    _description: description
    _collectLimit: limit
    _list: list
    _note: note
    _collectAllButton: collectAll
    _giftAllButton: giftAll
    _connectButton: connect
    implicitHeight: list.y + Math.max(connect.visible ? 0 : 128, list.contentHeight) + 64

    TabBar {
        id: tabs
        width: parent.width
    }
    Column {
        id: words
        y: 52
        width: parent.width

        Paragraph {
            id: description
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Caption {
            id: limit
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
    }
    ScrollList {
        id: list
        y: words.y + words.height + 8
        width: parent.width
        height: parent.height - y - 56
        spacing: 6
        delegate: GoldMineRow {
            width: list.width
        }
    }
    LoadingNote {
        id: note
        anchors.fill: list
    }
    Item {
        y: parent.height - 48
        width: parent.width

        Button {
            id: collectAll
            width: parent.width
            sound: ButtonControl.Reward
            opacity: enabled ? 1 : 0.5
            text: qsTrId("CollectAll")
        }
        Button {
            id: giftAll
            width: parent.width
            kind: ButtonControl.Green
            opacity: enabled ? 1 : 0.5
            text: qsTrId("GiftYourFriends")
        }
        Button {
            id: connect
            width: parent.width
            kind: ButtonControl.Blue
            icon: "fb_menu_icon"
            text: qsTrId("ConnectToFacebook")
        }
    }
}
