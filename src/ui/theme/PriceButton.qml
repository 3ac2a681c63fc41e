import QtQuick
import Client.Ui

// A button that says below its text what the tap costs: gold, or time.
ButtonControl {
    id: button

    readonly property Label priceLabel: price
    readonly property SpriteImage priceImage: coin
    property alias price: price.text
    property alias priceIcon: coin.sprite

    implicitWidth: Math.max(120, caption.implicitWidth + 24, price.implicitWidth + 56)
    implicitHeight: 60
    spends: "gold"
    cost: coin.sprite === "" ? "" : price.text

    Label {
        id: caption
        x: 8
        y: price.text === "" ? (button.height - height) / 2 - 2 : 6
        width: button.width - 16
        height: 24
        visible: !button.loading
        text: button.text
        tone: button.frame === "button-gold" ? Label.Ink : Label.Light
        edged: tone === Label.Light
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Row {
        x: (button.width - width) / 2
        y: 29
        spacing: coin.width > 0 ? 4 : 0
        visible: !button.loading

        SpriteImage {
            id: coin
            width: sprite === "" ? 0 : 22
            height: 22
            gray: button.dimmed
        }
        Label {
            id: price
            width: Math.min(implicitWidth, button.width - 16 - (coin.width > 0 ? coin.width + 4 : 0))
            height: 22
            tone: caption.tone
            edged: caption.edged
            font.pixelSize: 15
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            verticalAlignment: Text.AlignVCenter
        }
    }
    Spinner {
        x: (button.width - width) / 2
        y: (button.height - height) / 2 - 2
        visible: button.loading
    }
}
