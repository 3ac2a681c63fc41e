import QtQuick
import Client.Ui

// One tab of several, on the upper edge of the sheet that it opens. Has a text or an icon.
ToggleControl {
    id: tab

    property color textColor: isOn ? Theme.ink : Theme.light

    oneOfMany: true
    implicitWidth: Math.max(88, caption.implicitWidth + 24)
    implicitHeight: 44
    frame: isOn ? "tab-on" : "tab"

    SpriteImage {
        x: (tab.width - width) / 2
        y: (tab.height - height) / 2
        width: 30
        height: 30
        sprite: tab.icon
    }
    Label {
        id: caption
        x: 8
        y: 4
        width: tab.width - 16
        height: tab.height - 8
        text: tab.text
        color: tab.textColor
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        wrapMode: text.includes(" ") ? Text.WordWrap : Text.NoWrap // some scripts break anywhere
        maximumLineCount: 2
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
}
