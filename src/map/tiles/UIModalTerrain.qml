import QtQuick
import Client.Map
import Client.Ui

UIModalTerrain {
    id: panel

    _head: head
    _landmarkBonus: bonus
    _teleport: teleport
    _avaTeleportsCountLabel: left

    implicitHeight: column.height

    Column {
        id: column
        width: panel.width
        spacing: 12

        TileHead { id: head; width: parent.width }
        LandmarkLine { id: bonus; width: parent.width }
        Caption {
            id: left
            width: parent.width
            visible: text !== ""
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
