import QtQuick
import Client.Ui

BonusItem {
    id: row

    bonusNameLabel: name
    bonusValueLabel: value
    upgradeArrow: arrow
    upgradeValueLabel: upgrade

    implicitWidth: 384
    implicitHeight: 36

    Label {
        id: name
        x: 8
        width: values.x - 16
        height: row.height
        font.weight: Font.Normal
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    Row {
        id: values
        x: row.width - width - 8
        height: row.height
        spacing: 6

        Label {
            id: value
            height: row.height
            verticalAlignment: Text.AlignVCenter
        }
        SpriteImage {
            id: arrow
            y: 8
            width: 20
            height: 20
            sprite: "upgrade_arrow"
        }
        Label {
            id: upgrade
            height: row.height
            tone: Label.Ready
            verticalAlignment: Text.AlignVCenter
        }
    }
}
