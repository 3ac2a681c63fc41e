import QtQuick
import Client.Map
import Client.Ui

UIMiniMapWonderListing {
    id: marker

    readonly property bool isMain: icon.sprite === "wonder" || icon.sprite === "superWonder"

    _name: name
    _description: holder
    _button: button
    _icon: icon

    width: 112
    height: 96

    // Centred, but kept inside the map.
    function placeOf(width: real): real {
        const last = (marker.parent?.width ?? 0) - 8 - width - marker.x;
        return Math.max(8 - marker.x, Math.min((marker.width - width) / 2, last));
    }

    ButtonControl {
        id: button
        anchors.fill: parent
        frame: "hollow"
        opacity: 0
    }
    SpriteImage {
        id: icon
        x: (marker.width - width) / 2
        y: name.y - height
        width: marker.isMain ? 108 : 72
        height: marker.isMain ? 88 : 60
    }
    Label {
        id: name
        x: marker.placeOf(width)
        y: 74 - height
        width: Math.min(90, implicitWidth) // longer names wrap, to leave room for the labels next to them
        tone: Label.Light
        edged: true
        font.pixelSize: 12
        lineHeight: 0.9
        wrapMode: Text.WordWrap
        horizontalAlignment: Text.AlignHCenter
    }
    Frame {
        readonly property bool isLong: holder.text.length > 18 // doesn't fit into one line

        x: marker.placeOf(width)
        y: 75
        width: Math.min(100, holder.implicitWidth + 8) // up to the labels next to it
        height: isLong ? holder.height + 4 : 20
        visible: holder.text !== ""
        frame: "count"

        Label {
            id: holder
            x: 4
            y: (parent.height - height) / 2
            width: parent.width - 8
            font.pixelSize: parent.isLong ? 11 : 13
            fontSizeMode: parent.isLong ? Text.FixedSize : Text.HorizontalFit
            minimumPixelSize: 11
            lineHeight: 0.85
            wrapMode: parent.isLong ? Text.Wrap : Text.NoWrap // names may be one long word
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
