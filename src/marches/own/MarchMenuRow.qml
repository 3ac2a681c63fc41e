pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Marches
import Client.Ui

UIMarchMenuEntry {
    id: row

    marchIcon: icon
    marchType: type
    marchCoordinates: coordinates
    marchTroops: troops
    slider: bar
    commanderButton: commander
    buttons: actions

    implicitHeight: 152

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 10
        y: 10
        width: 44
        height: 44
    }
    Label {
        id: type
        x: 62
        y: 8
        width: row.width - 146
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
    }
    Caption {
        id: coordinates
        x: 62
        y: 32
        width: row.width - 146
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
    }
    Caption {
        id: troops
        x: 62
        y: 52
    }
    CommanderTile {
        id: commander
        x: row.width - 78
        y: 8
        width: 68
        height: 68
        enabled: false
    }
    ProgressBar {
        id: bar
        x: 10
        y: 80
        width: row.width - 20
    }
    Row {
        x: 10
        y: 104
        spacing: 6

        RowRepeater {
            id: actions
            Button {
                width: (row.width - 32) / 3
                height: 42
                kind: ButtonControl.Plain
                spends: coordinates.text // often all in which two armies differ
            }
        }
    }
}
