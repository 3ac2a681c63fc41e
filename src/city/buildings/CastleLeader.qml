import QtQuick
import Client.City
import Client.Commanders
import Client.Ui

UIComponentCastleLeader {
    id: card

    _portrait: portrait
    _vacantPortrait: vacant
    _talents: talents
    _commanderName: name
    _commanderRole: role
    _specializationItem: specialization
    _specializationName: talent
    _switchButton: change
    _bonusesButton: bonuses
    _unfocusedIndicator: cover

    implicitHeight: 196

    Card {
        anchors.fill: parent
    }
    CommanderTile {
        id: portrait
        x: 10
        y: 10
        width: 104
        height: 122
    }
    ButtonControl {
        id: vacant
        anchors.fill: portrait
        frame: "hollow"
        visible: !portrait.visible

        SpriteImage {
            anchors.centerIn: parent
            width: 64
            height: 64
            sprite: "commander_equipment_helmet"
        }
    }
    Caption {
        id: role
        x: 126
        y: 14
        width: card.width - x - 12
    }
    Title {
        id: name
        x: 126
        y: 34
        width: card.width - x - 12
        height: 26
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    SpriteImage {
        id: specialization
        x: 126
        y: 62
        width: 22
        height: 22
    }
    Label {
        id: talent
        x: 154
        y: 62
        width: card.width - x - 12
        height: 22
        verticalAlignment: Text.AlignVCenter
    }
    Row {
        x: 126
        y: 88
        spacing: 6

        RowRepeater {
            id: talents
            CommanderItemTile {
                width: 44
                height: 44
            }
        }
    }
    Button {
        id: change
        x: 10
        y: 140
        width: (card.width - 28) / 2
        height: 46
    }
    Button {
        id: bonuses
        x: change.x + change.width + 8
        y: 140
        width: change.width
        height: 46
        kind: ButtonControl.Plain
        text: qsTrId("Bonuses")
    }
    Rectangle {
        id: cover
        anchors.fill: parent
        radius: 8
        color: "#90140a04"
    }
}
