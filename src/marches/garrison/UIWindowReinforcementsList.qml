pragma ComponentBehavior: Bound
import Client.Marches
import Client.Research
import Client.Ui

UIWindowReinforcementsList {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    _rows: rows

    PageFrame {
        id: frame
        content: area.y + area.contentHeight + 20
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
