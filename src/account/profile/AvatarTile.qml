import QtQuick
import Client.Account
import Client.Ui

UIPlayerAvatarListing {
    id: tile

    _playerAvatar: portrait
    _frameActive: chosen
    _locked: locked

    shape: "tile-"
    kind: ButtonControl.Plain

    SpriteImage {
        id: portrait
        anchors.fill: parent
        anchors.margins: 8
        opacity: tile.loading ? 0.5 : 1
    }
    SpriteImage {
        id: locked
        x: (parent.width - width) / 2
        y: (parent.height - height) / 2
        width: 40
        height: 40
        sprite: "locked_building_indicator"
    }
    Spinner {
        anchors.centerIn: parent
        visible: tile.loading
    }
    Item {
        id: chosen
        anchors.fill: parent

        Rectangle {
            anchors.fill: parent
            anchors.margins: 1
            color: "transparent"
            border.color: Theme.gold
            border.width: 4
            radius: 8
        }
        SpriteImage {
            x: parent.width - width - 2
            y: 2
            width: 28
            height: 28
            sprite: "mark_check"
        }
    }
}
