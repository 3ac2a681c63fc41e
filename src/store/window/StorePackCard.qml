pragma ComponentBehavior: Bound
import QtQuick
import Client.Store
import Client.Ui

UIComponentStorePack {
    id: pack

    _packImage: picture.art
    _headerBackground: rarity
    _themeDecoration: season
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

    property real room: Infinity // the height that can be seen at once
    readonly property real footer: (isLarge && (time.text !== "" || left.text !== "") ? 26 : 0) + buy.height + 16
    // The names are left out where the button would no longer be in sight.
    readonly property bool isNamed: isLarge && tiles.y + contents.count * 66 + 4 + footer <= room
    readonly property real lowerPart: tiles.y + tiles.height + 10

    implicitHeight: lowerPart + footer

    Card {
        anchors.fill: parent
    }
    Frame {
        id: rarity
        x: 4
        y: 4
        width: pack.width - 8
        height: picture.height + 8
    }
    PackPicture {
        id: picture
        x: 8
        y: 8
        width: pack.width - 16
        height: pack.isLarge ? 196 : 104
    }
    SpriteImage {
        id: season
        x: pack.width - width - 2
        y: picture.y + picture.height - height + 10
        width: 52
        height: 52
    }
    Frame {
        x: 2
        y: 4
        width: ribbon.implicitWidth + 40
        height: 32
        visible: ribbon.text !== ""
        frame: "button-red"

        Label {
            id: ribbon
            anchors.centerIn: parent
            tone: Label.Light
            edged: true
            font.pixelSize: 15
        }
    }
    Title {
        id: title
        x: 20
        y: pack.isLarge ? 166 : 76
        width: pack.width - 2 * x
        height: 30
        tone: Label.Light
        edged: true
        font.pixelSize: pack.isLarge ? 26 : 22
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 13
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    PackBubble {
        id: bubble
        // Next to the gift at the right of the picture.
        x: pack.isLarge ? 18 : pack.width * 0.42
        y: pack.isLarge ? 62 : 10
        width: pack.isLarge ? 92 : 68
    }
    Label {
        id: worth
        x: 20
        y: pack.isLarge ? 212 : 118
        width: pack.width - 40
        height: text === "" ? 0 : 22
        tone: Label.Ready
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
    }
    Caption {
        id: description
        x: 20
        y: worth.y + worth.height
        width: pack.width - 40
        wrapMode: Text.WordWrap
    }
    Caption {
        id: exclusive
        x: 20
        y: description.y + (description.text === "" ? 0 : description.implicitHeight + 2)
        width: pack.width - 40
        height: text === "" ? 0 : 20
        elide: Text.ElideRight
    }
    Grid {
        id: tiles
        x: 18
        y: exclusive.y + exclusive.height + 6
        columns: pack.isNamed ? 1 : 5
        spacing: 6

        RowRepeater {
            id: contents
            ProductListing {
                isNamed: pack.isNamed
                width: pack.isNamed ? pack.width - 36 : (pack.width - 36 - 24) / 5
            }
        }
    }
    Countdown {
        id: time
        x: 20
        y: pack.isLarge ? pack.lowerPart : buy.y + (left.text === "" ? 14 : 3)
        width: (pack.isLarge ? left.x : buy.x) - x - 8
        font.pixelSize: 15
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
    }
    Label {
        id: left
        x: pack.isLarge ? pack.width - implicitWidth - 20 : 20
        y: pack.isLarge ? pack.lowerPart : buy.y + (time.text === "" ? 14 : 25)
        width: pack.isLarge ? implicitWidth : buy.x - x - 8
        tone: Label.Missing
        font.pixelSize: 15
    }
    Button {
        id: buy
        spends: title.text
        x: pack.width - width - 16
        y: pack.height - height - 16
        width: pack.isLarge ? pack.width - 32 : 160
        kind: ButtonControl.Green
    }
}
