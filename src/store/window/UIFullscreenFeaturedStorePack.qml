import QtQuick
import Client.Store
import Client.Ui

UIFullscreenFeaturedStorePack {
    id: screen

    cancelSelection: close
    hideCurrent: false
    _storePack: pack
    _closeButton: close

    StorePackCard {
        id: pack
        anchors.horizontalCenter: parent.horizontalCenter
        y: Math.min(58, screen.height - height - 8) // over the store's title and close mark
        width: screen.width - 8
        height: implicitHeight
    }
    RoundButton {
        id: close
        x: pack.x + pack.width - width
        y: pack.y - 12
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
