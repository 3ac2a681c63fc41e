import QtQuick
import Client.Map
import Client.Ui

// A tap on the row goes to the place.
UIBookmarkItem {
    id: row

    _avatar: avatar.picture
    _name: name
    _coordinates: coordinates
    _delete: remove
    _edit: edit
    _goToLocation: place
    _copyCoordinates: copy

    implicitWidth: 384
    implicitHeight: 64

    ButtonControl {
        id: place
        anchors.fill: parent
        frame: "card"
    }
    Face {
        id: avatar
        x: 8
        y: 12
        width: 40
        height: 40
    }
    Label {
        id: name
        x: 54
        y: 10
        width: buttons.x - x - 6
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
    }
    Caption {
        id: coordinates
        x: 54
        y: 35
        width: buttons.x - x - 6
        color: Theme.link
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignLeft
    }
    Row {
        id: buttons
        x: row.width - width - 8
        y: 12
        spacing: 4

        RoundButton { id: copy; width: 40; height: 40; kind: ButtonControl.Plain; icon: "copy" }
        RoundButton { id: edit; width: 40; height: 40; kind: ButtonControl.Plain; icon: "edit" }
        RoundButton { id: remove; width: 40; height: 40; kind: ButtonControl.Red; icon: "delete" }
    }
}
