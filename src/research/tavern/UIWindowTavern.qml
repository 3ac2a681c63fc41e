import QtQuick
import Client.Research
import Client.Ui

UIWindowTavern {
    id: screen

    cancelSelection: frame.closeButton
    _secret: secret
    _mystery: mystery
    _keysSheet: sheet
    _keysAmount: amount
    _useKeysButton: use

    WindowFrame {
        id: frame

        readonly property real chests: Math.max(secret.implicitHeight, mystery.implicitHeight)

        anchors.centerIn: parent
        width: screen.width - 24
        height: chests + (sheet.visible ? 192 : 64)
        title: qsTrId("TavernBuildingName")
        onCloseClicked: screen.Close()

        TavernChest {
            id: secret
            x: 20
            y: 40
            width: (frame.width - 50) / 2
            height: frame.chests
            title: qsTrId("TavernSecretChestTitle")
            key: "key-silver"
        }
        TavernChest {
            id: mystery
            x: frame.width - width - 20
            y: 40
            width: secret.width
            height: frame.chests
            isMystery: true
            title: qsTrId("TavernMysteryChestTitle")
            key: "key-gold"
        }
        Item {
            id: sheet
            x: 20
            y: frame.chests + 52
            width: frame.width - 40
            height: 112
            visible: false

            AmountPicker {
                id: amount
                width: parent.width
            }
            Button {
                id: use
                anchors.horizontalCenter: parent.horizontalCenter
                y: 56
                width: 200
                height: 52
                kind: ButtonControl.Green
                text: qsTrId("OpenButton")
            }
        }
    }
}
