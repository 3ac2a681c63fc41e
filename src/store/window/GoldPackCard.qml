pragma ComponentBehavior: Bound
import QtQuick
import Client.Store
import Client.Ui

UIComponentStorePack {
    id: pack

    _packImage: art
    _title: title
    _description: description
    _extraText: worth
    _playerExclusiveText: exclusive
    _redRibbon: ribbon
    _roundBubble: bubble.label
    _productOffering: contents
    _timeLeft: time
    _remainingPacks: left
    _buyButton: buy

    readonly property bool isLastLineFree: exclusive.text === "" || worth.text === ""

    Card {
        anchors.fill: parent
    }
    Frame {
        x: 8
        y: 8
        width: pack.width - 16
        height: 124
        frame: "hollow"

        SpriteImage {
            id: art
            anchors.centerIn: parent
            width: 100
            height: 100
        }
    }
    Frame {
        x: 2
        y: 4
        z: 1
        width: Math.min(pack.width - 8, ribbon.implicitWidth + 32)
        height: 28
        visible: ribbon.text !== ""
        frame: "button-red"

        Label {
            id: ribbon
            anchors.centerIn: parent
            width: parent.width - 16
            tone: Label.Light
            edged: true
            font.pixelSize: 14
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignHCenter
        }
    }
    PackBubble {
        id: bubble
        x: pack.width - width - 4
        y: ribbon.text === "" ? 4 : 30
        z: 1
        width: ribbon.text === "" ? 62 : 56
    }
    // Two rows, of which the bubble covers the end of the upper one. The player can scroll to what doesn't fit.
    Flickable {
        id: tiles
        readonly property int columns: Math.max(3, Math.ceil(contents.count / 2))
        readonly property int above: Math.max(0, contents.count - columns)
        x: 12
        y: 36
        width: pack.width - 24
        height: 92
        contentWidth: columns * 48 - 4 + (above > 2 && bubble.visible ? bubble.width : 0)
        clip: true
        boundsBehavior: Flickable.StopAtBounds

        RowRepeater {
            id: contents
            ProductListing {
                required property int index
                x: 48 * (index < tiles.above ? index : index - tiles.above)
                y: index < tiles.above ? 0 : 48
                isNamed: false
                width: 44
            }
        }
    }
    Title {
        id: title
        x: 10
        y: 132
        width: pack.width - 20
        height: 28
        font.pixelSize: 20
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        horizontalAlignment: Text.AlignHCenter
        verticalAlignment: Text.AlignVCenter
    }
    Label {
        id: worth
        x: 10
        y: 160
        width: pack.width - 20
        tone: Label.Ready
        font.pixelSize: 15
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    Caption {
        id: description
        visible: false // there is no room for it
    }
    Caption {
        id: exclusive
        x: 10
        y: worth.text === "" ? 160 : 180
        width: pack.width - 20
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
    }
    Countdown {
        id: time
        x: 10
        y: 182
        width: pack.width - 20 - (left.visible ? left.width + 6 : 0)
        visible: pack.isLastLineFree
        font.pixelSize: 14
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        id: left
        x: time.text === "" ? (pack.width - width) / 2 : pack.width - width - 10
        y: 182
        width: Math.min(pack.width - 20, implicitWidth)
        visible: text !== "" && pack.isLastLineFree
        tone: Label.Missing
        font.pixelSize: 14
        horizontalAlignment: Text.AlignHCenter
    }
    Button {
        id: buy
        x: 10
        y: pack.height - height - 10
        width: pack.width - 20
        kind: ButtonControl.Green
    }
}
