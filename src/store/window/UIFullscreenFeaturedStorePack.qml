import QtQuick
import Client.Store
import Client.Ui

UIFullscreenFeaturedStorePack {
    id: screen

    cancelSelection: close
    _storePack: pack
    _closeButton: close

    StorePackCard {
        id: pack
        anchors.horizontalCenter: parent.horizontalCenter
        y: Math.max(60, (screen.height - height) / 2)
        width: screen.width - 24
        height: implicitHeight
    }
    RoundButton {
        id: close
        x: pack.x + pack.width - width + 4
        y: pack.y - height - 6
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
