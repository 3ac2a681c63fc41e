import QtQuick
import Client.Commanders
import Client.Ui

CommanderItemTileControl {
    id: tile

    timer: timer
    implicitWidth: 60
    implicitHeight: 60
    onUpgraded: jump.restart()

    readonly property bool headed: tile.caption !== "" && (tile.count !== "" || timer.visible)

    Jump {
        id: jump
        who: tile
        size: 1.4
    }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 1
        visible: tile.supplySlot
        color: "transparent"
        border.color: Theme.gold
        border.width: 2
        radius: 8
    }

    SpriteImage {
        anchors.fill: parent
        anchors.margins: 5
        visible: tile.medal !== ""
        sprite: tile.medal
        gray: tile.empty
        opacity: tile.empty ? 0.55 : 1
    }
    SpriteImage {
        x: tile.medal === "" ? (tile.width - width) / 2 : tile.width - width - 3
        y: tile.headed ? 15 : tile.medal === "" ? 5 : 3
        width: tile.medal !== "" ? tile.width * 0.42 : tile.width - (tile.headed ? 28 : tile.caption === "" && tile.count === "" && !timer.visible ? 14 : 22)
        height: width
        sprite: tile.icon
        gray: tile.empty
        opacity: tile.empty ? 0.55 : 1
    }
    Frame {
        x: (tile.width - width) / 2
        y: tile.height - height - 5
        width: foot.implicitWidth + 10
        height: 18
        visible: foot.text !== "" && !timer.visible
        frame: "count"

        Label {
            id: foot
            anchors.centerIn: parent
            text: tile.count !== "" ? tile.count : tile.caption
            tone: tile.count !== "" && tile.canUpgrade ? Label.LightReady : Label.Light
            font.pixelSize: 12
        }
    }
    Frame {
        id: rest
        x: 3
        y: tile.height - height - 5
        width: tile.width - 6
        height: 18
        visible: timer.visible
        frame: "count"
    }
    Countdown {
        id: timer
        anchors.fill: rest
        visible: false
        tone: Label.LightReady
        font.pixelSize: 11
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Label {
        x: 6
        y: 3
        visible: tile.headed
        text: tile.caption
        tone: Label.Light
        edged: true
        font.pixelSize: 11
    }
    SpriteImage {
        x: tile.medal === "" ? tile.width - width - 2 : 2 // beside the sign of a talent
        y: 2
        width: 18
        height: 18
        visible: tile.canUpgrade
        sprite: "upgrade_arrow"
    }
    SpriteImage {
        x: 3
        y: tile.headed ? 18 : 3
        width: 16
        height: 16
        visible: tile.ofSet
        sprite: "useHeroPreset"
    }
    SpriteImage {
        anchors.centerIn: parent
        width: 22
        height: 22
        visible: tile.locked
        sprite: "locked_building_indicator"
    }
    Badge {
        x: tile.width - width + 4
        y: -4
        text: tile.badge
        isHint: true
    }
}
