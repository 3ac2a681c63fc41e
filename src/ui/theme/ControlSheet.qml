import QtQuick
import Client.Ui

// Every control in every state on one page, for those who work on the theme.
Rectangle {
    id: sheet
    width: 450
    height: 800
    color: "#5a3a20"

    Panel {
        x: 16; y: 16; width: 418; height: 768

        Title { x: 24; y: 16; text: "Kingdom of Alliance 12" }
        Label { x: 24; y: 48; text: "Rain & <b>sun</b> 4,250" }
        Caption { x: 24; y: 72; text: "Ready in 12:05:33" }
        Column {
            x: 24; y: 104; spacing: 8
            Repeater { model: 6; Button { required property int index; text: "Upgrade"; kind: index } }
            Button { text: "Disabled"; enabled: false }
            ProgressBar { fillAmount: 0.6; text: "60%" }
            ProgressBar { fillAmount: 0.02 }
            InputField { placeholder: "Name" }
            InputField { text: "secret"; content: InputFieldControl.Password }
        }
        Column {
            x: 200; y: 104; spacing: 8
            Repeater { model: ["attack","shield","heal_icon","research_icon","alliance","check_dropshadow"]
             Row { id: r; spacing: 8; required property string modelData
                SpriteImage { width: 24; height: 24; sprite: r.modelData }
                SpriteImage { sprite: r.modelData }
                SpriteImage { width: 48; height: 48; sprite: r.modelData }
                SpriteImage { width: 64; height: 64; sprite: r.modelData }
             }
            }
        }
    }
}
