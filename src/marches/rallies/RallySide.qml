import QtQuick
import Client.Marches
import Client.Ui

UIRallyListItemPlayer {
    id: side

    _name: name
    _playerButton: player
    _avatar: avatar.picture
    _recommendedTroop: wanted
    _coordinates: place
    _distance: distance
    _goToCoordinates: goTo

    implicitHeight: 136

    ButtonControl {
        id: player
        x: (side.width - width) / 2
        width: 64
        height: 64
        frame: ""

        Face {
            id: avatar
            anchors.fill: parent
        }
    }
    SpriteImage {
        id: wanted
        x: player.x + 48
        y: 40
        width: 26
        height: 26
    }
    RoundButton {
        id: goTo
        x: player.x - 42
        y: 16
        width: 36
        height: 36
        icon: "world_view_icon"
    }
    Label {
        id: name
        y: 68
        width: side.width
        height: 24
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
    }
    Caption {
        id: place
        y: 92
        width: side.width
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    Caption {
        id: distance
        y: 112
        width: side.width
        horizontalAlignment: Text.AlignHCenter
    }
}
