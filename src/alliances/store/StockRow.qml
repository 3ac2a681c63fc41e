import QtQuick
import Client.Alliances
import Client.Ui

UIAllianceStock {
    id: row

    _icon: icon
    _name: name
    _amount: amount
    _room: room
    implicitHeight: 68

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 12
        y: 10
        width: 48
        height: 48
    }
    Label {
        id: name
        x: 72
        width: amount.x - x - 8
        height: room.visible ? 38 : row.height
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    Label {
        id: amount
        x: row.width - width - 16
        height: name.height
        verticalAlignment: Text.AlignVCenter
    }
    ProgressBar {
        id: room
        x: 72
        y: 38
        width: row.width - x - 16
        height: 16
    }
}
