import QtQuick
import Client.Ui

// The bonus of the landmark whose area includes the tile. Hidden on other tiles.
Label {
    visible: text !== ""
    tone: Label.Ready
    wrapMode: Text.Wrap
    horizontalAlignment: Text.AlignHCenter
}
