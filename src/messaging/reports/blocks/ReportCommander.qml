pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Messaging
import Client.Ui

UIReportComponentCommander {
    id: block

    // Places the portrait above the name instead of beside it, which takes half the width.
    property bool upright: false

    _commanderButton: portrait
    _commanderNameLabel: name
    _talentSlots: slots

    implicitWidth: upright ? 176 : 360
    implicitHeight: upright ? talents.y + (withTalents ? 40 : 0) : Math.max(88, talents.y + talents.height)

    CommanderTile {
        id: portrait
        x: block.upright ? (block.width - width) / 2 : 0
        width: 80
        height: 88
    }
    Label {
        id: name
        x: block.upright || !portrait.visible ? 0 : 92
        y: !block.upright ? 2 : portrait.visible ? 92 : 40
        width: block.width - x
        markup: true
        font.pixelSize: 14
        font.weight: Font.Normal
        wrapMode: Text.Wrap
        maximumLineCount: 2
        elide: Text.ElideRight
        horizontalAlignment: block.upright ? Text.AlignHCenter : Text.AlignLeft
    }
    Row {
        id: talents
        x: block.upright ? (block.width - width) / 2 : name.x
        y: block.upright ? 130 : name.y + name.height + 6
        spacing: 4

        RowRepeater {
            id: slots
            CommanderItemTile {
                width: block.upright ? 40 : 54
                height: width
            }
        }
    }
}
