import QtQuick
import Client.Map
import Client.Ui

UIModalWarZone {
    id: panel

    _head: head
    _warning: warning
    _marchSpeedInfo: speed
    _teleport: teleport

    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
        spacing: 12

        TileHead { id: head; width: parent.width }
        Paragraph {
            id: warning
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
        }
        Caption {
            id: speed
            width: parent.width
            text: qsTrId("ForestMarchWarning")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
        Button {
            id: teleport
            spends: "teleport"
            anchors.horizontalCenter: parent.horizontalCenter
            width: 240
            icon: "teleport_advanced"
        }
    }
}
