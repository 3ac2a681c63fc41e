import QtQuick
import Client.Marches
import Client.Ui

UIRallyListItemPlayer {
    id: side

    property bool isLarge: false
    readonly property real portrait: isLarge ? 104 : 64
    property bool isAttacker: true

    _name: name
    _playerButton: player
    _avatar: avatar.picture
    _recommendedTroop: wanted
    _distance: distance
    _goToCoordinates: goTo

    implicitHeight: goTo.y + (isLarge ? 54 : 32)

    Caption {
        width: side.width
        visible: side.isLarge
        text: side.isAttacker ? qsTrId("Attacker") : qsTrId("Defender")
        tone: Label.Light
        edged: true
        horizontalAlignment: Text.AlignHCenter
    }
    ButtonControl {
        id: player
        x: (side.width - width) / 2
        y: 20
        width: side.portrait
        height: side.portrait
        frame: ""

        Face {
            id: avatar
            anchors.fill: parent
            transform: Scale { // so that the leaders look at each other
                origin.x: avatar.width / 2
                xScale: side.looksLeft === side.isAttacker ? -1 : 1
            }
        }
    }
    SpriteImage {
        id: wanted
        x: player.x + player.width - 18
        y: player.y + player.height - 26
        width: 30
        height: 30
    }
    Label {
        id: name
        y: player.y + player.height + 2
        width: side.width
        height: 24
        tone: Label.Light
        edged: true
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    PlaceButton {
        id: goTo
        y: name.y + 26
        width: side.width
    }
    Caption {
        id: distance
        y: side.isLarge ? goTo.y + 34 : 0
        width: side.width
        tone: Label.Light
        edged: true
        horizontalAlignment: Text.AlignHCenter
    }
}
