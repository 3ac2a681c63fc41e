import QtQuick
import Client.Ui

// A reward: its picture and its amount.
Row {
    id: reward

    property string icon
    property alias text: label.text
    property alias tone: label.tone
    property real size: 28
    readonly property real most: size + spacing + label.implicitWidth // the width that it needs

    spacing: 4

    SpriteImage {
        width: reward.size
        height: reward.size
        sprite: reward.icon
    }
    Label {
        id: label
        width: reward.width - reward.size - reward.spacing
        height: reward.size
        font.pixelSize: 14
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
}
