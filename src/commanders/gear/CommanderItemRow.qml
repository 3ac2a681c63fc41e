import QtQuick
import Client.Commanders
import Client.Items
import Client.Ui

UICommanderItemListing {
    id: row

    _commanderItemAvatar: tile
    _titleLabel: title
    _rarityLabel: rarity
    _equippedStatusLabel: status
    _bonuses: bonuses
    _tickImage: tick
    _equipButton: equip
    _upgradeButton: upgrade
    _setInfoButton: setInfo
    _upgradeProgress: job
    implicitHeight: Math.max(108, bonuses.y + bonuses.height + 12) + (job.visible ? 60 : 0)

    Card {
        anchors.fill: parent
    }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 3
        visible: tick.visible
        color: Qt.alpha(Theme.lightReady, 0.5)
        radius: 6
    }
    CommanderItemTile {
        id: tile
        x: 8
        y: 8
        width: 72
        height: 72
    }
    Label {
        id: rarity
        x: 8
        y: 82
        width: 72
        tone: Label.SoftInk
        font.pixelSize: 13
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    SpriteImage {
        id: tick
        x: 88
        y: 31
        width: 20
        height: 20
        sprite: "check_dropshadow"
    }
    Label {
        id: title
        x: 90
        y: 8
        width: equip.x - x - (setInfo.visible ? 40 : 8)
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
    }
    RoundButton {
        id: setInfo
        x: equip.x - 34
        y: 2
        width: 28
        height: 28
        icon: "info"
    }
    Label {
        id: status
        x: tick.visible ? 110 : 90
        y: 32
        width: equip.x - x - 8
        font.pixelSize: 14
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
    }
    Label {
        id: bonuses
        x: 90
        y: 50
        width: equip.x - x - 8
        markup: true
        font.pixelSize: 13
        wrapMode: Text.Wrap
    }
    Button {
        id: equip
        x: row.width - width - 8
        y: 8
        width: 104
        height: 44
    }
    TimerProgress {
        id: job
        x: 8
        y: row.height - height - 6
        width: row.width - 16
    }
    Button {
        id: upgrade
        x: row.width - width - 8
        y: 56
        width: 104
        height: 44
    }
}
