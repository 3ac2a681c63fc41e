import QtQuick
import Client.Messaging
import Client.Ui

UIReportComponentBattlePlayer {
    id: side

    property bool withPlace: true
    property bool withTalents: false

    _headerLabel: heading
    _nameLabel: name
    _coordinatesLabel: place
    _coordinatesButton: goTo
    _commander: commander

    implicitWidth: 176
    implicitHeight: commander.y + commander.height + (goTo.visible ? 38 : 0)

    Caption {
        id: heading
        width: side.width
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        id: name
        y: 18
        width: side.width
        height: 24
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    ReportCommander {
        id: commander
        y: 46
        width: side.width
        upright: true
        withTalents: side.withTalents
    }
    ButtonControl {
        id: goTo
        y: commander.y + commander.height + 6
        width: side.width
        height: 32
        visible: side.withPlace && place.text !== ""
        frame: "plate"

        SpriteImage {
            x: 7
            y: 5
            width: 22
            height: 22
            sprite: "world_view_icon"
        }
        Label {
            id: place
            x: 32
            width: goTo.width - 42
            height: goTo.height
            tone: Label.Light
            font.pixelSize: 13
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 9
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
}
