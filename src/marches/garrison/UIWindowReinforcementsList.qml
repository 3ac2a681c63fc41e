pragma ComponentBehavior: Bound
import QtQuick
import Client.Marches
import Client.Research
import Client.Ui

UIWindowReinforcementsList {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    _rows: rows

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: screen.height - 140
        title: qsTrId("ReinforceWindowTitle")
        onCloseClicked: screen.Close()

        ScrollArea {
            id: area
            x: 20
            y: 40
            width: frame.width - 40
            height: frame.height - 60

            RowRepeater {
                id: rows
                TroopsRow {
                    width: area.width
                    height: implicitHeight
                }
            }
        }
    }
}
