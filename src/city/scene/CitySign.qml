pragma ComponentBehavior: Bound
import QtQuick
import Client.City
import Client.Ui

// Points down at a building.
CitySign {
    id: sign

    readonly property real widest: 300

    width: Math.min(widest, Math.max(words.implicitWidth + 78, losses.implicitWidth + 28))
    height: 44 + (losses.lines > 0 ? 6 + 24 * losses.lines : 0)
    frame: "wood"
    transformOrigin: Item.Bottom

    Rectangle {
        // The pointer: a turned square, of which one corner sticks out from under the sign.
        x: (sign.width - width) / 2 + sign.lean
        y: sign.height - 15
        z: -1
        width: 20
        height: 20
        rotation: 45
        color: "#5d3a1f"
        border.color: "#c9953f"
    }
    SpriteImage {
        x: 12
        y: 8
        width: 28
        height: 28
        sprite: sign.sprite
    }
    Label {
        id: words
        x: 48
        y: 5
        width: sign.width - x - 30
        height: 34 // two lines, if need be
        text: sign.words
        markup: true
        tone: Label.Light
        font.pixelSize: 15
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        lineHeight: 0.95
        wrapMode: Text.Wrap
        verticalAlignment: Text.AlignVCenter
    }
    SpriteImage {
        x: sign.width - 26
        y: 15
        width: 14
        height: 14
        sprite: "next"
    }
    Grid {
        id: losses
        readonly property int lines: Math.ceil(sign.losses.length / 3)
        anchors.horizontalCenter: parent.horizontalCenter
        y: 38
        columns: Math.ceil(sign.losses.length / Math.max(1, lines))
        columnSpacing: 8
        rowSpacing: 4
        visible: lines > 0

        Repeater {
            model: sign.losses

            RewardRow {
                id: loss
                required property var modelData
                width: most
                size: 20
                icon: loss.modelData.icon
                text: loss.modelData.text
                tone: Label.Light
            }
        }
    }
}
