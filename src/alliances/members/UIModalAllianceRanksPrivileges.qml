pragma ComponentBehavior: Bound
import QtQuick
import Client.Alliances
import Client.Bonuses
import Client.Ui

UIModalAllianceRanksPrivileges {
    id: screen

    hideCurrent: false
    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _privileges: privileges
    _advice: advice
    _adviser: adviser.picture

    SheetFrame {
        id: frame
        onCloseClicked: screen.Close()
        spacing: 0

        RowRepeater {
            id: privileges
            delegate: ValueRow {
                width: frame.inner
                height: 40
            }
        }
        Item {
            id: advice
            width: frame.inner
            height: Math.max(72, advised.height) + 12

            Face {
                id: adviser
                y: 12
                width: 60
                height: 60
            }
            Paragraph {
                id: advised
                x: 72
                y: 12
                width: parent.width - x
                text: qsTrId("AllianceAutoDenoteInfo")
                font.pixelSize: 15
            }
        }
    }
}
