import QtQuick
import Client.Map
import Client.Ui

UIModalBookmarks {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _favourite: favourite
    _friend: friend
    _enemy: enemy
    nameInput: field
    charsLeftLabel: chars
    modalTitle: frame.titleLabel
    coordinatesLabel: coordinates
    statusIcon: status
    confirmButton: confirm

    component Mark: ToggleControl {
        id: mark
        oneOfMany: true
        width: 72
        height: 64
        frame: isOn ? "tile-gold" : "tile-plain"

        SpriteImage {
            anchors.centerIn: parent
            width: 40
            height: 40
            sprite: mark.icon
            opacity: mark.isOn ? 1 : 0.7
        }
    }

    WindowFrame {
        id: frame
        x: 24
        y: 160
        width: screen.width - 48
        height: column.y + column.height + 28
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 24
            y: 44
            width: frame.width - 48
            spacing: 12

            Label {
                id: coordinates
                width: parent.width
                horizontalAlignment: Text.AlignHCenter
            }
            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 12

                Mark { id: favourite; icon: "icon_bookmarks_category_favorites" }
                Mark { id: friend; icon: "icon_bookmarks_category_friend" }
                Mark { id: enemy; icon: "icon_bookmarks_category_enemy" }
            }
            Item {
                width: parent.width
                height: 48

                InputField {
                    id: field
                    width: parent.width - 44
                    maximumLength: 12
                    placeholder: qsTrId("BookmarkModalInputPlaceholder")
                    enterButton: confirm
                }
                SpriteImage {
                    id: status
                    x: parent.width - 32
                    y: 8
                }
            }
            Caption {
                id: chars
                width: parent.width - 44
                horizontalAlignment: Text.AlignRight
            }
            Button {
                id: confirm
                anchors.horizontalCenter: parent.horizontalCenter
                width: 200
                text: qsTrId("Confirm")
            }
        }
    }
}
