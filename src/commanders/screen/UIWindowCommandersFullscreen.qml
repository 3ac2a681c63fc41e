pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UIWindowCommandersFullscreen {
    id: screen

    cancelSelection: close
    _portraits: portraits
    _glory: glory
    commandersPopup: strip
    _previousButton: previous
    _nextButton: next
    commanderRarity: rarity
    commanderName: name
    countryFlag: flag
    countryName: country
    specializationName: specialization
    specializationIcon: specializationIcon
    _leftSlots: leftSlots
    _rightSlots: rightSlots
    _growth: growth
    _source: source
    currentLevelLabel: level
    xpSlider: experience
    addXPButton: addExperience
    rankName: rank
    rankStars: stars
    rankUpButton: promote
    sourceImage: sourceImage
    sourceText: sourceText
    sourceProgress: sourceProgress
    _talents: talents
    recruitSkillsButton: skills
    autoEquipButton: autoEquip
    unequipAllButton: unequipAll.button
    _presetSlots: presetSlots
    presetsButton: presets.button
    bonusesButton: bonuses.button
    infoButton: info

    component WordedButton: Item {
        id: worded

        property alias icon: round.icon
        property alias text: word.text
        readonly property RoundButton button: round

        width: Math.max(50, word.implicitWidth + 6)

        RoundButton {
            id: round
            x: (worded.width - width) / 2
            width: Math.min(44, worded.height - 14)
            height: width
            kind: ButtonControl.Plain
        }
        Label {
            id: word
            x: (worded.width - width) / 2
            y: round.height
            visible: round.visible
            tone: Label.SoftInk
            font.pixelSize: 12
        }
    }

    // On tall screens, the extra space goes to the portrait, not between the rows below it.
    readonly property real scene: Math.min(Math.max(height * 0.5, height - 400), width * 1.25)

    Frame {
        anchors.fill: parent
        anchors.margins: -100 // also covers what is outside the safe area
        frame: "wood"
        solid: true
    }

    ScrollList {
        id: portraits
        width: screen.width
        height: screen.scene
        spacing: 0
        orientation: ListView.Horizontal
        snapMode: ListView.SnapOneItem
        highlightRangeMode: ListView.StrictlyEnforceRange
        highlightMoveDuration: 300
        cacheBuffer: width // keeps the neighbours loaded for a swipe
        delegate: SpriteImage {
            width: screen.width
            fit: SpriteImage.Cover
        }
    }
    RarityLight {
        parent: portraits
        width: screen.width
        height: screen.scene
        rarity: screen.rarity
    }
    Glory {
        id: glory
        parent: portraits
        width: screen.width
        height: screen.scene
    }

    // Inside the list of portraits, so that a swipe can begin on them.
    Column {
        parent: portraits
        x: 8
        y: 56
        z: 1
        spacing: 6

        RowRepeater {
            id: leftSlots
            CommanderItemTile {
                width: 58
                height: 58
            }
        }
    }
    Column {
        parent: portraits
        x: screen.width - width - 8
        y: 56
        z: 1
        spacing: 6

        RowRepeater {
            id: rightSlots
            CommanderItemTile {
                width: 58
                height: 58
            }
        }
    }

    RoundButton {
        id: info
        x: 12
        y: 8
        width: 40
        height: 40
        icon: "info"
    }
    RoundButton {
        id: close
        x: screen.width - 52
        y: 8
        width: 40
        height: 40
        kind: ButtonControl.Red
        icon: "close"
        onClicked: screen.Close()
    }

    Frame {
        id: plate
        x: 76
        y: screen.scene - 66
        width: screen.width - 152
        height: 58
        frame: "plate"

        Title {
            id: name
            x: 8
            y: 4
            width: parent.width - 16
            tone: Label.Light
            edged: true
            font.pixelSize: 20
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 31
            spacing: 6
            scale: Math.min(1, (parent.width - 16) / Math.max(1, width))

            Label {
                id: rarity
                tone: Label.Gold
                font.pixelSize: 14
            }
            SpriteImage {
                id: specializationIcon
                width: 20
                height: 20
            }
            Label {
                id: specialization
                tone: Label.Light
                font.pixelSize: 14
            }
            SpriteImage {
                id: flag
                width: 20
                height: 20
            }
            Label {
                id: country
                tone: Label.Light
                font.pixelSize: 14
            }
        }
    }

    Row {
        anchors.horizontalCenter: parent.horizontalCenter
        y: plate.y - height - 4
        spacing: 3

        Label {
            id: presetsName
            width: Math.min(implicitWidth, 100) + 5
            height: 34
            text: qsTrId("PresetsButton")
            tone: Label.Light
            edged: true
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            verticalAlignment: Text.AlignVCenter
        }
        RowRepeater {
            id: presetSlots
            Button {
                id: slot
                width: Math.min(34, (screen.width - 144 - presetsName.width) / presetSlots.count - 3)
                height: 34

                SpriteImage {
                    x: (slot.width - width) / 2
                    y: 6
                    width: 20
                    height: 20
                    visible: slot.dimmed
                    sprite: "locked_building_indicator"
                }
            }
        }
    }

    Panel {
        id: sheet
        x: 8
        y: screen.scene
        width: screen.width - 16
        height: strip.y - y - 12

        readonly property real line: (height - 24) / 4

        Item {
            id: growth
            x: 14
            y: 10
            width: parent.width - 28
            height: sheet.line * 2

            Label {
                id: level
                width: 112
                height: 40
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                verticalAlignment: Text.AlignVCenter
            }
            ProgressBar {
                id: experience
                x: 116
                y: 9
                width: parent.width - 168
                height: 24
            }
            RoundButton {
                id: addExperience
                x: parent.width - 44
                width: 42
                height: 42
                kind: ButtonControl.Green
                icon: "plus"

                Badge {
                    x: parent.width - width + 2
                    y: -4
                    text: screen.canLearn && !addExperience.dimmed ? "!" : ""
                }
            }

            Label {
                id: rank
                y: sheet.line
                width: 112
                height: 40
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
                verticalAlignment: Text.AlignVCenter
            }
            Row {
                x: 116
                y: sheet.line + 6
                spacing: 2

                RowRepeater {
                    id: stars
                    SpriteImage {
                        width: 28
                        height: 28
                        sprite: "star"
                    }
                }
            }
            RoundButton {
                id: promote
                x: parent.width - 44
                y: sheet.line
                width: 42
                height: 42
                kind: ButtonControl.Gold
                icon: "upgrade_arrow"
            }
        }
        Item {
            id: source
            x: 14
            y: 10
            width: parent.width - 28
            height: sheet.line * 2

            SpriteImage {
                id: sourceImage
                y: (parent.height - height) / 2
                width: 56
                height: 56
            }
            Label {
                id: sourceText
                x: 68
                width: parent.width - 68
                height: parent.height - 30
                wrapMode: Text.WordWrap
                fontSizeMode: Text.Fit
                minimumPixelSize: 11
                verticalAlignment: Text.AlignVCenter
            }
            ProgressBar {
                id: sourceProgress
                x: 68
                y: parent.height - 28
                width: parent.width - 68
            }
        }
        Row {
            x: 14
            y: 10 + sheet.line * 2
            spacing: 8

            RowRepeater {
                id: talents
                CommanderItemTile {
                    width: Math.min(46, sheet.line - 4)
                    height: width
                }
            }
        }
        Row {
            x: sheet.width - width - 8
            y: 8 + sheet.line * 2

            WordedButton {
                id: unequipAll
                height: sheet.line
                icon: "commander_unequip"
                text: qsTrId("commander-take-off")
            }
            WordedButton {
                id: presets
                height: sheet.line
                icon: "useHeroPreset"
                text: qsTrId("PresetsButton")
            }
            WordedButton {
                id: bonuses
                height: sheet.line
                icon: "power"
                text: qsTrId("Bonuses")
            }
        }
        Row {
            id: actions
            x: 10
            y: 14 + sheet.line * 3
            spacing: 6

            readonly property real part: autoEquip.visible ? (sheet.width - 26) / 2 : sheet.width - 20

            Button {
                id: skills
                width: actions.part
                height: 46

                Badge {
                    x: skills.width - width
                    y: -8
                    text: screen.skillPoints
                }
            }
            Button {
                id: autoEquip
                width: actions.part
                height: 46
                kind: ButtonControl.Plain
                text: qsTrId("AutoequipMenuTitle")
            }
        }
    }

    RoundButton {
        id: previous
        x: 4
        y: strip.y + 22
        width: 40
        height: 40
        kind: ButtonControl.Plain
        icon: "back"
    }
    ScrollList {
        id: strip

        readonly property real step: 76 + spacing

        x: (screen.width - width) / 2
        y: screen.height - 98
        width: Math.floor((screen.width - 88) / step) * step // whole faces
        height: 92
        spacing: 6
        orientation: ListView.Horizontal
        snapMode: ListView.SnapToItem
        topMargin: 4 // for the badges
        delegate: CommanderTile {
            width: 76
        }
    }
    RoundButton {
        id: next
        x: screen.width - 44
        y: strip.y + 22
        width: 40
        height: 40
        kind: ButtonControl.Plain
        icon: "next"
    }
}
