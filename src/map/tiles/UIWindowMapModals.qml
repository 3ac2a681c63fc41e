import QtQuick
import Client.Map
import Client.Ui

UIWindowMapModals {
    id: screen

    cancelSelection: frame.closeButton
    _modalHolder: holder

    Binding {
        target: screen.panel
        property: "room"
        value: screen.height - 84
    }
    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: Math.min(area.contentHeight + 52, screen.height - 32)
        onCloseClicked: screen.Close()

        ScrollAreaControl {
            id: area
            x: 20
            y: 28
            width: frame.width - 40
            height: frame.height - 52
            contentHeight: screen.panel ? screen.panel.implicitHeight : 0
            interactive: contentHeight > height + 1
            boundsBehavior: Flickable.StopAtBounds
            pressDelay: 50
            clip: interactive

            Item {
                id: holder
                width: area.width
                height: area.contentHeight
            }
            ScrollMark {
                view: area
            }
        }
    }
}
