import QtQuick
import Client.Commanders
import Client.Items
import Client.Ui

UIWindowCommanderTalentConvert {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    neededAmount: needed
    universalItem: universal
    talentItem: talent
    _amount: amount
    confirmButton: confirm

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: 372
        title: qsTrId("HowToGetMedalsConvertTitle")
        onCloseClicked: screen.Close()

        Label {
            id: needed
            x: 24
            y: 44
            width: frame.width - 48
            markup: true
            horizontalAlignment: Text.AlignHCenter
        }
        Row {
            anchors.horizontalCenter: parent.horizontalCenter
            y: 80
            spacing: 16

            ItemTile {
                id: universal
                width: 104
                height: 132
                nameLines: 2
            }
            SpriteImage {
                y: 44
                sprite: "next"
                tint: Theme.softInk
            }
            ItemTile {
                id: talent
                width: 104
                height: 132
                nameLines: 2
            }
        }
        AmountPicker {
            id: amount
            x: 24
            y: 224
            width: frame.width - 48
        }
        Button {
            id: confirm
            anchors.horizontalCenter: parent.horizontalCenter
            y: 292
            width: 180
            text: qsTrId("Confirm")
            spends: "item"
        }
    }
}
