import Client.Marches
import Client.Ui

UIWindowMarchMenu {
    id: screen

    cancelSelection: frame.closeButton
    scrollView: list

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(list.contentHeight + 72, screen.height - 120)
        title: qsTrId("March")
        onCloseClicked: screen.Close()

        ScrollList {
            id: list
            x: 20
            y: 40
            width: frame.width - 40
            height: frame.height - 64
            clip: true
            delegate: MarchMenuRow {}
        }
    }
}
