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
    _adviser: adviser

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: column.height + 60
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 20
            y: 36
            width: frame.width - 40

            RowRepeater {
                id: privileges
                delegate: ValueRow {
                    width: column.width
                    height: 40
                }
            }
            Item {
                id: advice
                width: column.width
                height: Math.max(72, advised.height) + 12

                SpriteImage {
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
}
