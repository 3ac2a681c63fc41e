import QtQuick
import Client.Bonuses
import Client.Ui

UIComponentDynamicValuesRow {
    id: row

    _itemRank: rank
    _itemName: name
    _normalText: normal
    _arrowIcon: arrow
    _greenText: green
    _icon: icon
    _separator: separator
    _actionArea: action
    _statusIcon: status
    _button: button

    property bool explained: false // has a second line with details
    readonly property bool isSentence: explained || after.width === 0 // may take two lines

    implicitWidth: 384
    implicitHeight: explained ? 64 : 44

    Row {
        id: before
        x: 8
        height: parent.height
        spacing: 8

        Label {
            id: rank
            width: 28
            height: parent.height
            tone: row.onDark ? Label.Gold : Label.SoftInk
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
            visible: false
        }
        SpriteImage {
            id: icon
            y: (row.height - height) / 2
            width: 36
            height: 36
            visible: false
        }
    }
    Label {
        id: name
        x: before.x + before.width + (before.width > 0 ? 8 : 0)
        width: Math.max(0, after.x - x - 8)
        height: parent.height
        tone: row.onDark ? Label.Light : Label.Ink
        font.weight: Font.Normal
        wrapMode: row.isSentence ? Text.Wrap : Text.NoWrap
        fontSizeMode: row.isSentence ? Text.Fit : Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    Row {
        id: after
        x: parent.width - width - 8
        height: parent.height
        spacing: 8

        Label {
            id: normal
            height: parent.height
            tone: row.onDark ? Label.Light : Label.Ink
            verticalAlignment: Text.AlignVCenter
            visible: false
        }
        SpriteImage {
            id: arrow
            y: 14
            width: 16
            height: 16
            sprite: "next"
            tint: row.onDark ? Theme.softLight : Theme.softInk
            visible: false
        }
        Label {
            id: green
            height: parent.height
            tone: row.onDark ? Label.LightReady : Label.Ready
            verticalAlignment: Text.AlignVCenter
            visible: false
        }
        Button {
            id: button
            y: (row.height - height) / 2
            height: 40
            visible: false
        }
        RoundButton {
            id: action
            y: 4
            width: 36
            height: 36
            visible: false
        }
        SpriteImage {
            id: status
            y: 8
            width: 28
            height: 28
            visible: false
        }
    }
    Divider {
        id: separator
        y: parent.height - 2
        width: parent.width
    }
}
