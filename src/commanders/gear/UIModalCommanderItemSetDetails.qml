pragma ComponentBehavior: Bound
import QtQuick
import Client.Commanders
import Client.Ui

UIModalCommanderItemSetDetails {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _equipmentsGroup: pieces
    _bonusesGroup: tiers

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 40
        height: column.height + 72
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 24
            y: 40
            width: frame.width - 48
            spacing: 12

            Grid {
                anchors.horizontalCenter: parent.horizontalCenter
                columns: 3
                spacing: 12

                RowRepeater {
                    id: pieces
                    CommanderItemTile {
                        width: 84
                        height: 84
                    }
                }
            }
            Paragraph {
                width: parent.width
                text: qsTrId("EquipmentSetMenuBonusesTooltip")
                horizontalAlignment: Text.AlignHCenter
            }
            Column {
                width: parent.width
                spacing: 8

                RowRepeater {
                    id: tiers
                    Label {
                        width: column.width
                        wrapMode: Text.Wrap
                    }
                }
            }
        }
    }
}
