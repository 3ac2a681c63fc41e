import QtQuick
import Client.Research
import Client.Ui

UIModalUpgradeTroops {
    id: screen

    cancelSelection: frame.closeButton
    _currentTroopItem: now
    _upgradeTroopItem: then
    _order: order

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: 400
        title: qsTrId("UpgradeTroopsMenuTitle")
        onCloseClicked: screen.Close()

        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 44
            spacing: 24

            TroopTile {
                id: now
                width: 112
                height: 140
                enabled: false
            }
            SpriteImage {
                y: 50
                width: 40
                height: 40
                sprite: "next"
            }
            TroopTile {
                id: then
                width: 112
                height: 140
                enabled: false
            }
        }
        TroopOrder {
            id: order
            x: 20
            y: 204
            width: frame.width - 40
        }
    }
}
