pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Marches
import Client.Ui

UIWindowSelectTroops {
    id: screen

    stacks: true
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    commanderButton: commander
    selectedCommandersNameLabel: commanderName
    selectedCommanderPower: commanderPower
    _talents: talents
    selectedUnitsCount: units
    selectedTroopPower: power
    selectedTroopLoad: load
    marchTime: time
    monsterMarchDificulty: difficulty
    _monster: monster
    _marchPart: marchPart
    _presetPart: presetPart
    presetsHolder: presets
    editPresetsButton: editPresets
    _troops: troops
    _noTroops: noTroops
    addStaminaButton: addStamina
    clearButton: clear
    marchButton: march
    inputField: presetName
    _characterCountLabel: characters
    savePresetButton: save
    resetPresetButton: reset
    _uiRallyOptionsSelector: rallyOptions

    PageFrame {
        id: frame
        y: 40 + most - height // the buttons stay in the thumb's reach, however few troops there are
        content: troops.y + (noTroops.visible ? 110 : troops.contentHeight) + 144
        visible: !rallyOptions.visible // sliders that have just appeared ignore a double tap on a time
        title: " "
        onCloseClicked: screen.Close()

        CommanderTile {
            id: commander
            x: 20
            y: 36
            width: 88
            height: 88
        }
        Label {
            id: commanderName
            x: 120
            y: 31
            width: frame.width - x - 60
            height: talents.count > 0 ? 22 : 40 // higher without a commander, for a message
            wrapMode: Text.WordWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 12
        }
        Row {
            x: 120
            y: 53
            spacing: 4

            RowRepeater {
                id: talents
                CommanderItemTile {
                    width: 42
                    height: 42
                }
            }
        }
        Caption {
            id: commanderPower
            x: 120
            y: 95
        }
        Caption {
            id: load
            x: 120
            y: 110
        }
        RoundButton {
            id: editPresets
            x: frame.width - width - 20
            y: 76
            width: 48
            height: 48
            visible: marchPart.visible && presets.count > 0
            kind: ButtonControl.Plain
            icon: "edit"
        }
        RoundButton {
            id: addStamina
            x: load.x + Math.max(load.implicitWidth, commanderPower.implicitWidth) + 8
            y: 95
            width: 34
            height: 34
            kind: ButtonControl.Green
            icon: "plus"
        }

        Item {
            id: marchPart
            y: 132
            width: frame.width
            height: 40

            Row {
                id: slots
                x: 20
                width: parent.width - 40
                spacing: 4

                RowRepeater {
                    id: presets
                    ToggleControl {
                        id: slot
                        width: (slots.width + 4) / presets.count - 4
                        height: 40
                        oneOfMany: true
                        frame: isOn ? "tile-gold" : dimmed ? "tile-off" : "tile-plain"

                        Label {
                            anchors.centerIn: parent
                            visible: slot.icon === ""
                            text: slot.text
                            tone: Label.Light
                            edged: true
                        }
                        SpriteImage {
                            anchors.centerIn: parent
                            width: 20
                            height: 20
                            visible: slot.icon !== ""
                            sprite: slot.icon
                        }
                    }
                }
            }
        }
        Item {
            id: presetPart
            y: 130
            width: frame.width
            height: 48

            InputField {
                id: presetName
                x: 20
                width: frame.width - 40
                maximumLength: 20
                rightMargin: 72
            }
            Caption {
                id: characters
                x: frame.width - implicitWidth - 32
                y: 16
            }
        }

        ScrollList {
            id: troops
            x: 20
            y: presetPart.visible || presets.count > 0 ? 180 : 132
            width: frame.width - 40
            height: totals.y - y - 8
            clip: true
            delegate: TroopRow {}
        }
        Paragraph {
            id: noTroops
            x: 40
            y: troops.y + 40
            width: frame.width - 80
            text: qsTrId("NoTroopsAtHome")
            horizontalAlignment: Text.AlignHCenter
        }

        Card {
            id: totals
            x: 20
            y: frame.height - 136
            width: frame.width - 40
            height: 48

            Row {
                id: strength
                x: 10
                height: parent.height
                spacing: 4

                SpriteImage {
                    y: 12
                    width: 24
                    height: 24
                    sprite: "march"
                }
                Label {
                    id: units
                    height: parent.height
                    font.pixelSize: 15
                    verticalAlignment: Text.AlignVCenter
                }
                Item {
                    width: 6
                    height: 1
                }
                SpriteImage {
                    y: 12
                    width: 24
                    height: 24
                    sprite: "attack_icon"
                }
                Label {
                    id: power
                    height: parent.height
                    font.pixelSize: 15
                    verticalAlignment: Text.AlignVCenter
                }
            }
            SpriteImage {
                id: monster
                x: parent.width - (sprite === "" ? 10 : width)
                y: -8
                width: 56
                height: 56
            }
            Label {
                id: difficulty
                x: strength.x + strength.width + 8
                y: 4
                width: monster.x - x
                height: 20
                font.pixelSize: 15
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                horizontalAlignment: Text.AlignRight
                verticalAlignment: Text.AlignVCenter
            }
            Label {
                id: time
                x: monster.x - implicitWidth
                y: difficulty.visible ? 23 : 0
                height: difficulty.visible ? 20 : parent.height
                font.pixelSize: 15
                verticalAlignment: Text.AlignVCenter
            }
        }
        Button {
            id: clear
            x: 20
            y: frame.height - 78
            width: (frame.width - 48) * 0.36
            height: 54
            kind: ButtonControl.Plain
        }
        Button {
            id: march
            x: clear.x + clear.width + 8
            y: clear.y
            width: frame.width - x - 20
            height: 54
            visible: marchPart.visible
            sound: ButtonControl.None
            icon: "march"
            spends: "troops"
            text: qsTrId("March")
        }
        Button {
            id: save
            x: march.x
            y: clear.y
            width: march.width
            height: 54
            text: qsTrId("Save")
        }
        Button {
            id: reset
            x: march.x
            y: clear.y
            width: march.width
            height: 54
            kind: ButtonControl.Red
            text: qsTrId("ClearButton")
        }
    }
    RallyOptions {
        id: rallyOptions
        anchors.fill: parent
        onCloseClicked: screen.Close()
    }
}
