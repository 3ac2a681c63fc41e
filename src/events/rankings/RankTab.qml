import QtQuick
import Client.Events
import Client.Ui

UIRankDisplay {
    id: tab

    property alias text: rank.text

    _check: check
    _darkOverlay: shade
    implicitWidth: 88
    implicitHeight: 44

    Card {
        anchors.fill: parent
    }
    Label {
        id: rank
        anchors.centerIn: parent
    }
    Rectangle {
        id: shade
        anchors.fill: parent
        radius: 6
        color: Qt.alpha(Theme.edge, 0.3)
    }
    SpriteImage {
        id: check
        x: tab.width - width + 4
        y: -4
        width: 24
        height: 24
        visible: false
        sprite: "check_dropshadow"
    }
}
