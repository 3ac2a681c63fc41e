import QtQuick
import Client.Ui

// The picture of something that the player gets, and how much of it.
Row {
    id: reward

    property string icon
    property alias text: label.text
    property alias tone: label.tone

    spacing: 8

    SpriteImage {
        width: 28
        height: 28
        sprite: reward.icon
    }
    Label {
        id: label
        width: reward.width - 36
        height: 28
        font.pixelSize: 14
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
}
