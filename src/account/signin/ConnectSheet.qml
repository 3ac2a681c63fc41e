import QtQuick
import Client.Ui

// The layout of all invitations to link the account: a reason, a button, and the terms that the player accepts by
// tapping it.
WindowFrame {
    id: sheet

    property string icon
    property alias text: reason.text
    property alias column: column
    property alias introView: intro
    readonly property Button connectButton: connect
    readonly property Label terms: terms
    default property alias more: extras.data

    anchors.centerIn: parent
    width: Math.min(parent.width - 24, 420)
    height: column.y + column.height + 28

    Column {
        id: column
        x: 28
        y: 44
        width: parent.width - 56
        spacing: 16

        Column {
            id: intro
            width: parent.width
            spacing: 16

            Frame {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 96
                height: 96
                frame: "tile-plain"

                SpriteImage {
                    anchors.fill: parent
                    anchors.margins: 16
                    sprite: sheet.icon
                }
            }
            Paragraph {
                id: reason
                width: parent.width
                text: qsTrId("EmailRegistrationDescription")
                horizontalAlignment: Text.AlignHCenter
            }
            Column {
                id: extras
                width: parent.width
            }
            Button {
                id: connect
                anchors.horizontalCenter: parent.horizontalCenter
                width: 240
                text: qsTrId("Connect")
            }
            LinkText {
                id: terms
                width: parent.width
                font.pixelSize: 14
                tone: Label.SoftInk
                horizontalAlignment: Text.AlignHCenter
            }
        }
    }
}
