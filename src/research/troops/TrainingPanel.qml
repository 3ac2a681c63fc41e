import QtQuick
import Client.Research
import Client.Ui

UIBarracksBottomPopup {
    id: panel

    readonly property ButtonControl backButton: back

    _troopItem: picture
    _troopName: name
    _troopType: type
    _strongAgainst: strong
    _weakAgainst: weak
    _upkeep: upkeep
    _backButton: back
    _statsButton: stats
    _upgradeButton: upgrade
    _order: order
    implicitHeight: upgrade.visible ? upgrade.y + upgrade.height : order.y + order.height

    TroopTile {
        id: picture
        width: 104
        height: 128
        enabled: false
    }
    Column {
        x: 116
        width: panel.width - x - 48
        spacing: 2

        Title {
            id: name
            width: parent.width
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            elide: Text.ElideRight
        }
        Line { id: type }
        Line { id: strong; tone: Label.Ready }
        Line { id: weak; tone: Label.Missing }
        Line { id: upkeep }
    }
    component Line: Caption {
        width: parent.width
        visible: text !== ""
        tone: Label.Ink
        wrapMode: Text.Wrap
        maximumLineCount: 2
        elide: Text.ElideRight
    }
    RoundButton {
        id: back
        x: panel.width - width
        width: 40
        height: 40
        kind: ButtonControl.Plain
        icon: "back"
    }
    RoundButton {
        id: stats
        x: panel.width - width
        y: 48
        width: 40
        height: 40
        icon: "info"
    }
    TroopOrder {
        id: order
        y: 138
        width: panel.width
    }
    Button {
        id: upgrade
        y: order.y + order.height + 8
        width: panel.width
        kind: ButtonControl.Plain
        icon: "upgrade_arrow"
        text: qsTrId("UpgradeTroopsMenuTitle")
    }
}
