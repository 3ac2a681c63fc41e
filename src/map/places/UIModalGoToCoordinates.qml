import Client.Map
import Client.Ui

SimpleTweenScreen {
    id: screen

    cancelSelection: frame.closeButton

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 48
        height: form.height + 76
        title: qsTrId("SearchMapCoordinates")
        onCloseClicked: screen.Close()

        CoordinatesForm {
            id: form
            x: 24
            y: 48
            width: frame.width - 48
        }
    }
}
