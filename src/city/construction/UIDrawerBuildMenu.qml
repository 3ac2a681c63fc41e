import Client.City
import Client.Ui

UIDrawerBuildMenu {
    id: drawer

    _buildings: buildings
    cancelSelection: frame.closeButton

    WindowFrame {
        id: frame
        x: 8
        y: drawer.height - height - 8
        width: drawer.width - 16
        height: Math.min(drawer.height - 200, buildings.contentHeight + 64)
        title: qsTrId("Build")
        onCloseClicked: drawer.Close()

        ScrollList {
            id: buildings
            x: 20
            y: 36
            width: frame.width - 40
            height: frame.height - 56
            delegate: BuildMenuItem {}
        }
    }
}
