import QtQuick
import Client.Ui

// A figure about an alliance, such as its power: the name above the value.
Item {
    id: figure

    property alias name: name.text
    property bool isOnPaper: false
    readonly property Label value: value

    height: 42

    Caption {
        id: name
        width: figure.width - 4
        height: 18
        tone: figure.isOnPaper ? Label.SoftInk : Label.SoftLight
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 10
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        id: value
        y: 18
        width: name.width
        height: 22
        tone: figure.isOnPaper ? Label.Ink : Label.Gold
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
