import QtQuick
import Client.Items
import Client.Ui

// A token with the owned and the required amount. It is "locked" if the player has too few.
ItemTileControl {
    id: price

    frame: ""
    implicitWidth: number.x + number.implicitWidth + 4
    implicitHeight: 28

    SpriteImage {
        y: 1
        width: 26
        height: 26
        sprite: price.icon
    }
    Label {
        id: number
        x: 29
        height: price.height
        text: price.amount
        tone: price.locked ? Label.Missing : Label.Ink
        font.pixelSize: 15
        verticalAlignment: Text.AlignVCenter
    }
}
