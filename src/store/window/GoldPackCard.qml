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

    // Tells on the ribbon how many are left if something else needs the last line.
    readonly property bool isLeftOnRibbon: left.text !== ""
                                           && (time.text !== "" || (exclusive.text !== "" && worth.text !== ""))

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
        width: Math.min(pack.width - 8, shownOnRibbon.implicitWidth + 32)
        height: 28
        visible: shownOnRibbon.text !== ""
        frame: "button-red"

        Label {
            id: ribbon
            visible: false
        }
        Label {
            id: shownOnRibbon
            anchors.centerIn: parent
            width: parent.width - 16
            text: pack.isLeftOnRibbon ? left.text : ribbon.text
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
        y: shownOnRibbon.text === "" ? 4 : 30
        z: 1
        width: shownOnRibbon.text === "" ? 62 : 56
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
        visible: worth.text === "" || time.text === ""
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignHCenter
    }
    Countdown {
        id: time
        x: 10
        y: 182
        width: pack.width - 20
        font.pixelSize: 14
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        id: left
        x: (pack.width - width) / 2
        y: 182
        width: Math.min(pack.width - 20, implicitWidth)
        visible: text !== "" && !pack.isLeftOnRibbon
        tone: Label.Missing
        font.pixelSize: 14
        horizontalAlignment: Text.AlignHCenter
    }
    Button {
        id: buy
        spends: title.text
        x: 10
        y: pack.height - height - 10
        width: pack.width - 20
        kind: ButtonControl.Green
    }
}
