import QtQuick
import Client.Messaging
import Client.Ui

ReportArmyBarControl {
    id: bar

    property bool mirrored: false // grows to the left
    // So dark that players who can't tell red from green see the difference.
    readonly property color killed: Qt.darker(Theme.missing, 2)

    component Part: Rectangle {
        id: part
        height: 18
        visible: width > 0
        border.color: Theme.edge
        border.width: 1

        Rectangle {
            x: 1
            y: 1
            width: part.width - 2
            height: part.height * 0.4
            color: "#40ffffff"
        }
    }

    implicitWidth: 170
    implicitHeight: 18

    Row {
        x: bar.mirrored ? bar.width - width : 0
        layoutDirection: bar.mirrored ? Qt.RightToLeft : Qt.LeftToRight // qmllint disable

        Part {
            width: bar.width * bar.survived
            color: Theme.ready
        }
        Part {
            width: bar.width * bar.wounded
            color: Theme.gold
        }
        Part {
            width: bar.width * bar.fallen
            color: bar.killed
        }
    }
}
