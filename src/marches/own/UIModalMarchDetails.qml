import QtQuick
import Client.Commanders
import Client.Marches
import Client.Ui

UIModalMarchDetails {
    id: screen

    layerPriority: ScreenManager.Low // the map around it stays usable
    cancelSelection: close
    userNameLabel: player
    destinationLabel: destination
    timeLeftLabel: time
    commanderButton: commander
    recallButton: recall
    speedUpButton: speedUp

    Panel {
        id: sheet
        x: 16
        y: screen.height - height - 120
        width: screen.width - 32
        height: recall.visible || speedUp.visible ? 168 : 112

        CommanderTile {
            id: commander
            x: 16
            y: 16
            width: 80
            height: 80
            enabled: false
        }
        Column {
            x: commander.visible ? 108 : 20
            y: 18
            width: sheet.width - x - 48
            spacing: 4

            Label {
                id: player
                width: parent.width
                elide: Text.ElideRight
            }
            Caption {
                id: destination
                width: parent.width
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 11
            }
            Label {
                id: time
                width: parent.width
            }
        }
        Row {
            x: 16
            y: 104
            spacing: 8
            width: sheet.width - 32

            Button {
                id: speedUp
                width: (parent.width - 8) / 2
                text: qsTrId("SpeedUp")
            }
            Button {
                id: recall
                width: (parent.width - 8) / 2
                kind: ButtonControl.Plain
                text: qsTrId("MarchMenuRecall")
            }
        }
        RoundButton {
            id: close
            x: sheet.width - 32
            y: -10
            width: 40
            height: 40
            kind: ButtonControl.Red
            icon: "close"
            onClicked: screen.Close()
        }
    }
}
