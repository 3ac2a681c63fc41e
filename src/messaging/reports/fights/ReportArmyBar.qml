import QtQuick
import Client.Messaging
import Client.Ui

ReportArmyBarControl {
    id: bar

    property bool mirrored: false // grows to the left

    component Part: Rectangle {
        height: bar.height
        border.color: Theme.edge
        border.width: 1
    }

    implicitWidth: 170
    implicitHeight: 18

    Row {
        x: bar.mirrored ? bar.width - width : 0
        layoutDirection: bar.mirrored ? Qt.RightToLeft : Qt.LeftToRight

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
            color: Theme.missing
        }
    }
}
