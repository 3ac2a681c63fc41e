import QtQuick
import Client.Ui

// What the landmark gives in whose reach the tile lies; nothing on any other.
Label {
    visible: text !== ""
    tone: Label.Ready
    wrapMode: Text.Wrap
    horizontalAlignment: Text.AlignHCenter
}
