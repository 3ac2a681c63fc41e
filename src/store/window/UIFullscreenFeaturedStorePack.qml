import QtQuick
import Client.Store
import Client.Ui

UIFullscreenFeaturedStorePack {
    id: screen

    cancelSelection: close
    hideCurrent: false
    _storePack: pack
    _closeButton: close

    Frame {
        anchors.fill: pack
        anchors.margins: -12
        frame: "window"
        solid: true
    }
    StoreCard {
        id: pack
        anchors.horizontalCenter: parent.horizontalCenter
        y: Math.min(58, screen.height - height - 16) // covers the store's title and close button
        width: screen.width - 40
        height: implicitHeight
        room: screen.height - 44
    }
    RoundButton {
        id: close
        x: pack.x + pack.width - 20
        y: Math.max(pack.y - 24, 0)
        width: 40
        height: 40
        kind: ButtonControl.Red
        icon: "close"

        SequentialAnimation on opacity {
            running: screen.visible

            PropertyAction {
                value: 0
            }
            PauseAnimation {
                duration: 1000
            }
            NumberAnimation {
                to: 1
                duration: 500
            }
        }
    }
}
