import QtQuick
import Client.Ui

ButtonControl {
    id: button

    readonly property real iconWidth: icon === "" ? 0 : text === "" ? 32 : 40
    // The icon is left out where the text would be cut.
    readonly property real widthWithIcon: text === "" ? 0 : iconWidth + 16 + caption.implicitWidth * caption.minimumPixelSize / caption.font.pixelSize
    readonly property bool hasRoom: width >= widthWithIcon
    readonly property real shownIcon: hasRoom ? iconWidth : 0

    implicitWidth: Math.max(96, caption.implicitWidth + iconWidth + 32)
    implicitHeight: 48

    SpriteImage {
        x: (button.width - (button.loading ? width : button.shownIcon + caption.width)) / 2
        y: (button.height - height) / 2 - 2
        visible: button.loading || button.shownIcon > 0
        sprite: button.loading ? "spinner" : button.icon
        spinning: button.loading
        gray: button.dimmed
    }

    Label {
        id: caption
        x: (button.width + button.shownIcon - width) / 2
        width: Math.min(implicitWidth, button.width - button.shownIcon - Math.min(16, button.width * 0.25))
        height: button.height - 4
        visible: !button.loading
        text: button.text
        tone: button.frame === "button-gold" ? Label.Ink : Label.Light
        edged: tone === Label.Light
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
}
