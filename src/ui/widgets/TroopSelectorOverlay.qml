import QtQuick
import Client.Ui

UITroopSelectorOverlay {
    id: overlay

    noTroops: troops
    noReinforcements: reinforcements
    visible: false

    Paragraph {
        id: troops
        anchors.centerIn: parent
        width: overlay.width - 64
        text: qsTrId("NoTroopsAtHome")
        horizontalAlignment: Text.AlignHCenter
    }
    Paragraph {
        id: reinforcements
        anchors.centerIn: parent
        width: overlay.width - 64
        text: qsTrId("EmbassyNoBuildingMessage")
        horizontalAlignment: Text.AlignHCenter
    }
}
