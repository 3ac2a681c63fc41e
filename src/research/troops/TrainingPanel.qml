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
    implicitHeight: area.contentHeight

    component Line: Caption {
        width: parent.width
        visible: text !== ""
        tone: Label.Ink
        wrapMode: Text.Wrap
        maximumLineCount: 2
        elide: Text.ElideRight
    }

    // Scrolls where notches leave too little room below a running job.
    ScrollArea {
        id: area
        anchors.fill: parent

        Item {
            width: parent.width
            height: 124 // so that everything fits without a notch

            TroopTile {
                id: picture
                width: 104
                height: 124
                enabled: false
            }
            Column {
                x: 116
                width: parent.width - x - 48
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
            RoundButton {
                id: back
                x: parent.width - width
                width: 40
                height: 40
                kind: ButtonControl.Plain
                icon: "back"
            }
            RoundButton {
                id: stats
                x: parent.width - width
                y: 48
                width: 40
                height: 40
                icon: "info"
            }
        }
        TroopOrder {
            id: order
            width: parent.width
        }
        Button {
            id: upgrade
            width: parent.width
            kind: ButtonControl.Plain
            icon: "upgrade_arrow"
            text: qsTrId("UpgradeTroopsMenuTitle")
        }
    }
}
