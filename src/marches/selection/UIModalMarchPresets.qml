pragma ComponentBehavior: Bound
import QtQuick
import Client.Marches
import Client.Ui

UIModalMarchPresets {
    id: screen

    cancelSelection: frame.closeButton
    _group: slots

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: grid.height + 64
        title: qsTrId("ResearchMarchPreset")
        onCloseClicked: screen.Close()

        Grid {
            id: grid
            x: 20
            y: 40
            width: frame.width - 40
            columns: 2
            spacing: 8

            RowRepeater {
                id: slots
                Button {
                    width: (grid.width - 8) / 2
                    height: 54
                }
            }
        }
    }
}
