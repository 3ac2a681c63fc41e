pragma ComponentBehavior: Bound
import QtQuick
import Client.Marches
import Client.Research
import Client.Ui

UIReinforcementsStatusHelper {
    id: status

    _rows: rows
    _emptyScreenText: nothing
    _sendReinforcementsHomeButton: sendHome
    _viewDetailsButton: details
    _reinforceButton: reinforce
    implicitHeight: (nothing.visible ? nothing.y + nothing.height + 24 : area.contentHeight) + footer

    readonly property real footer: actions.shown > 0 ? 60 : 0

    ScrollArea {
        id: area
        width: status.width
        height: status.height - status.footer

        RowRepeater {
            id: rows
            TroopsRow {
                width: area.width
                height: implicitHeight
            }
        }
    }
    Paragraph {
        id: nothing
        x: 16
        y: 32
        width: status.width - 32
        horizontalAlignment: Text.AlignHCenter
    }
    Row {
        id: actions

        readonly property int shown: sendHome.visible + details.visible + reinforce.visible
        readonly property real buttonWidth: (status.width + spacing) / Math.max(1, shown) - spacing

        y: status.height - 52
        spacing: 8

        Button {
            id: sendHome
            width: actions.buttonWidth
            kind: ButtonControl.Red
            text: qsTrId("SendReinforcementsHome")
        }
        Button {
            id: details
            width: actions.buttonWidth
            kind: ButtonControl.Plain
            text: qsTrId("ViewDetails")
        }
        Button {
            id: reinforce
            width: actions.buttonWidth
            text: qsTrId("Reinforce")
        }
    }
}
