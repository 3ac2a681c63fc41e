import QtQuick
import Client.Alliances
import Client.Ui

UIComponentAllianceHelp {
    id: row

    _icon: icon
    _playerName: name
    _description: description
    _helpCount: count
    _helpButton: help
    implicitHeight: 84

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 10
        y: 12
        width: 60
        height: 60
    }
    Label {
        id: name
        x: 80
        y: 8
        width: (help.visible ? help.x : row.width) - x - 10
        elide: Text.ElideRight
    }
    Caption {
        id: description
        x: 80
        y: 30
        width: name.width
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
    }
    ProgressBar {
        id: count
        x: 80
        y: 53
        width: name.width
    }
    Button {
        id: help
        x: row.width - width - 10
        y: (row.height - height) / 2
        width: 100
        kind: ButtonControl.Green
        text: qsTrId("HelpMemberButton")
    }
}
