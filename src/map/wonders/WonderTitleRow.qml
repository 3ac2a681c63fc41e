import QtQuick
import Client.Map
import Client.Ui

UIComponentWonderTitle {
    id: row

    _title: title
    _bonuses: bonuses
    _player: player
    _image: image.picture
    _button: button

    implicitWidth: 384
    implicitHeight: Math.max(64, bonuses.implicitHeight + 16, player.y + player.implicitHeight + 8)

    ButtonControl {
        id: button
        anchors.fill: parent
        frame: "card"
    }
    Face {
        id: image
        x: 7
        y: 8
    }
    Label {
        id: title
        x: 60
        y: 10
        width: 150
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
    }
    Caption {
        id: player
        x: 60
        y: 34
        width: 150
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignLeft
    }
    Label {
        id: bonuses
        x: 214
        y: (row.height - height) / 2
        width: row.width - x - 10
        font.pixelSize: 13
        wrapMode: Text.Wrap
        horizontalAlignment: Text.AlignRight
    }
}
