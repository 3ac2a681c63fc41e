pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// Every control in every state on one page, for those who work on the theme.
SpriteImage {
    id: sheet

    readonly property list<string> sprites: ["gold", "food", "wood", "stone", "iron", "silver", "chest", "time", "power",
        "vip", "attack", "shield", "alliance", "research_icon", "train_icon", "heal_icon", "city", "map", "mail",
        "settings", "hammer_icon", "check_dropshadow", "x_dropshadow"]

    width: 450
    height: 1072
    sprite: "splash"
    fit: SpriteImage.Cover

    Dim {
        anchors.fill: parent
    }

    WindowFrame {
        x: 12
        y: 32
        width: 426
        height: 632
        title: "Alliance hall"

        Flow {
            x: 21
            y: 40
            width: 384
            spacing: 8

            Repeater {
                // What each colour means, in the order of ButtonControl.Kind.
                model: ["Main thing", "Go ahead", "Attack, refuse", "Explain, hasten", "Video", "All the rest"]

                Button {
                    required property string modelData
                    required property int index
                    width: 122
                    text: modelData
                    kind: index
                }
            }
            Button { width: 122; text: "Disabled"; enabled: false }
            Button { width: 122; text: "Dimmed"; icon: "gold"; dimmed: true }
            Button { width: 122; text: "Loading"; loading: true; kind: ButtonControl.Green }
            Button { width: 188; text: "Build now 1,250"; icon: "gold" }
            Button { width: 188; text: "A caption that is far too long for it"; kind: ButtonControl.Green; icon: "hammer_icon" }
            Divider { width: 384 }

            Card {
                width: 384
                height: 88

                SpriteImage { x: 12; y: 12; width: 64; height: 64; sprite: "chest" }
                Title { x: 92; y: 8; text: "Title 4,250" }
                Label { x: 92; y: 36; text: "Label of <b>a player</b>" }
                Caption { x: 92; y: 60; text: "Caption: ready in 12:05:33" }
                Label { x: 264; y: 36; text: "Ready"; tone: Label.Ready }
                Label { x: 316; y: 36; text: "Missing"; tone: Label.Missing }
            }

            Column {
                spacing: 8

                Repeater {
                    model: [0.02, 0.3, 0.65, 0.9, 1]

                    ProgressBar {
                        required property real modelData
                        required property int index
                        width: 188
                        fillAmount: modelData
                        kind: index
                        text: Math.round(modelData * 100) + "%"
                    }
                }
            }
            Column {
                spacing: 9

                Row {
                    spacing: 4
                    Switch { isOn: true }
                    Switch {}
                    Switch { enabled: false }
                }
                Row {
                    spacing: 16
                    CheckBox { text: "Yes"; isOn: true }
                    CheckBox { text: "No" }
                }
                Slider { width: 188; value: 0.4 }
            }

            InputField { width: 188; placeholder: "Your name" }
            InputField { width: 188; text: "secret"; content: InputFieldControl.Password }
            InputField { width: 188; text: "Wrong"; wrong: true }
            Row {
                spacing: 8
                Frame {
                    width: 64
                    height: 48
                    frame: "hollow"
                    Label { anchors.centerIn: parent; text: "Hollow" }
                }
                Face { sprite: "1_avatar_2" }
                Scene { width: 60; height: 48; sprite: "header_castle" }
            }
        }
    }

    Row {
        x: 28
        y: 688
        spacing: 4
        Tab { text: "Members"; isOn: true }
        Tab { text: "Research" }
        Tab { text: "Gifts" }
    }
    Panel {
        x: 12
        y: 728
        width: 205
        height: 128
        Title { x: 16; y: 12; text: "Panel" }
        Paragraph { x: 16; y: 42; width: 173; text: "A paragraph tells what a thing is for, in as many lines as it needs." }
    }
    Flow {
        x: 242
        y: 736
        width: 196
        spacing: 16

        Repeater {
            model: ["map", "mail", "plus", "minus", "back", "next"]

            RoundButton {
                id: round
                required property string modelData
                required property int index
                icon: modelData
                kind: index
                Badge { x: 30; y: -4; text: round.index * 7 }
            }
        }
    }

    Frame {
        x: 12
        y: 872
        width: 426
        height: 184
        frame: "wood"

        Flow {
            x: 17
            y: 14
            width: 400
            spacing: 6

            Repeater {
                model: sheet.sprites

                SpriteImage {
                    required property string modelData
                    width: 38
                    height: 38
                    sprite: modelData
                }
            }
        }
        Row {
            x: 20
            y: 148
            spacing: 8
            Label { text: "Light"; tone: Label.Light }
            Label { text: "Soft"; tone: Label.SoftLight }
            Label { text: "Gold"; tone: Label.Gold }
            Label { text: "Ready"; tone: Label.LightReady }
            Label { text: "Missing"; tone: Label.LightMissing }
        }
        Frame {
            x: 298
            y: 146
            width: 112
            height: 24
            frame: "plate"
            SpriteImage { x: -6; y: -5; sprite: "food" }
            Label { x: 32; height: 24; text: "1,204,300"; tone: Label.Light; verticalAlignment: Text.AlignVCenter }
        }
    }
}
