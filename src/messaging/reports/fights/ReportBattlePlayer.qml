import QtQuick
import Client.Messaging
import Client.Ui

UIReportComponentBattlePlayer {
    id: side

    property bool withPlace: true
    property bool withTalents: false

    _playerButton: player
    _headerLabel: heading
    _nameLabel: name
    _coordinatesButton: goTo
    _commander: commander

    implicitWidth: 176
    implicitHeight: commander.y + commander.height + (withPlace ? 38 : 0)

    ButtonControl {
        id: player
        width: side.width
        height: 42
        frame: ""
    }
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
    PlaceButton {
        id: goTo
        y: commander.y + commander.height + 6
        width: side.width
        visible: side.withPlace && text !== ""
    }
}
