pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UICommanderPresetListing {
    id: row

    _name: name
    _nameField: field
    _applied: applied
    _avatars: pieces
    _skillsButton: skills
    _autoEquipButton: autoEquip
    _bonusesButton: bonuses
    _mainButton: main
    _secondButton: second
    _clearButton: clear
    _cover: cover
    implicitHeight: column.height + 24

    Card {
        anchors.fill: parent
    }
    Rectangle {
        anchors.fill: parent
        anchors.margins: 3
        visible: applied.visible
        color: Qt.alpha(Theme.lightReady, 0.5)
        radius: 6
    }
    Column {
        id: column
        x: 12
        y: 12
        width: row.width - 24
        spacing: 8

        Item {
            width: parent.width
            height: 44

            Title {
                id: name
                width: parent.width - 36
                height: parent.height
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                verticalAlignment: Text.AlignVCenter
            }
            InputField {
                id: field
                width: parent.width
                height: parent.height
                maximumLength: 20
                rightMargin: 72

                Caption {
                    x: field.width - implicitWidth - 12
                    y: 14
                    text: field.text.length + " / " + field.maximumLength
                }
            }
            SpriteImage {
                id: applied
                x: parent.width - 28
                y: 8
                width: 28
                height: 28
                sprite: "check_dropshadow"
            }
        }
        Row {
            spacing: 4

            RowRepeater {
                id: pieces
                CommanderItemTile {
                    width: (column.width - 24) / 7
                    height: width
                }
            }
        }
        Row {
            spacing: 8

            Button {
                id: skills
                width: autoEquip.visible ? (column.width - 8) / 2 : column.width
                height: 44
                kind: ButtonControl.Plain
            }
            Button {
                id: autoEquip
                width: skills.visible ? skills.width : column.width
                height: 44
                kind: ButtonControl.Plain
            }
            Button {
                id: bonuses
                width: column.width
                height: 44
                kind: ButtonControl.Plain
            }
        }
        Row {
            spacing: 8

            Button {
                id: main
                width: second.visible || clear.visible ? (column.width - 8 * (second.visible + clear.visible))
                                                         / (1 + second.visible + clear.visible) : column.width
                height: 44
            }
            Button {
                id: second
                width: main.width
                height: 44
                kind: ButtonControl.Plain
            }
            Button {
                id: clear
                width: main.width
                height: 44
                kind: ButtonControl.Red
            }
        }
    }
    ButtonControl {
        id: cover
        anchors.fill: parent
        frame: ""
        visible: false
    }
}
