import Client.Ui

// A button with only a sprite: at the edge of the city and the map, and in the corner of a window.
ButtonControl {
    id: button

    shape: "round-"
    kind: icon === "info" ? ButtonControl.Blue : ButtonControl.Gold
    implicitWidth: 48
    implicitHeight: 48

    SpriteImage {
        anchors.fill: parent
        anchors.margins: button.width * 0.2
        anchors.verticalCenterOffset: -1
        sprite: button.loading ? "spinner" : button.icon
        spinning: button.loading
        gray: button.dimmed
    }
}
