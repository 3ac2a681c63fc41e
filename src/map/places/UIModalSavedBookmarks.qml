import QtQuick
import Client.Map
import Client.Ui

UIModalSavedBookmarks {
    id: screen

    cancelSelection: frame.closeButton
    _allTab: all
    _favouriteTab: favourite
    _friendTab: friend
    _enemyTab: enemy
    _scrollRect: list
    _noBookmarks: empty
    _addBookmarks: add

    component IconTab: Tab {
        id: tab
        property alias sprite: icon.sprite
        width: 56

        SpriteImage {
            id: icon
            anchors.centerIn: parent
            width: 30
            height: 30
        }
    }

    PageFrame {
        id: frame
        content: (empty.visible ? empty.y + empty.height + 24 : list.y + list.contentHeight) + (add.visible ? add.height + 32 : 20)
        title: qsTrId("BookmarkWindowTitle")
        onCloseClicked: screen.Close()

        Row {
            x: 20
            y: 36
            spacing: 4

            Tab { id: all; width: frame.width - 40 - 180 }
            IconTab { id: favourite; sprite: "icon_bookmarks_category_favorites" }
            IconTab { id: friend; sprite: "icon_bookmarks_category_friend" }
            IconTab { id: enemy; sprite: "icon_bookmarks_category_enemy" }
        }
        ScrollList {
            id: list
            x: 20
            y: 88
            width: frame.width - 40
            height: (add.visible ? add.y - 12 : frame.height - 20) - y
            delegate: BookmarkRow {}
        }
        Paragraph {
            id: empty
            x: 40
            y: 140
            width: frame.width - 80
            text: qsTrId("BookmarksEmpty")
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: add
            x: (frame.width - width) / 2
            y: frame.height - height - 20
            width: 260
            icon: "bookmarkItem"
            text: qsTrId("BookmarkSlotsItemTitle")
        }
    }
}
