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
        width: screen.width - 24
        height: column.height + 72
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 16
            y: 40
            width: frame.width - 32
            spacing: 12

            ScrollList {
                id: pieces
                width: parent.width
                height: Math.min(contentHeight, screen.height - tiers.parent.height - 240)
                delegate: CommanderItemRow {}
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
