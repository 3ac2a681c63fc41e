import QtQuick
import Client.Ui

UITroopSelectorOverlay {
    id: overlay

    noTroops: troops
    noReinforcements: reinforcements
    visible: false

    Frame {
        anchors.fill: parent
        frame: "hollow"
        solid: true
    }
    Paragraph {
        id: troops
        anchors.centerIn: parent
        width: overlay.width - 64
        text: qsTrId("NoTroopsAtHome")
        horizontalAlignment: Text.AlignHCenter
        visible: false
    }
    Paragraph {
        id: reinforcements
        anchors.centerIn: parent
        width: overlay.width - 64
        text: qsTrId("EmbassyNoBuildingMessage")
        horizontalAlignment: Text.AlignHCenter
        visible: false
    }
}
