import QtQuick
import Client.Items
import Client.Store
import Client.Ui

UIDrawerUseGameTokens {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    _itemDisplay: token
    _description: description
    _useNowButton: useNow
    _useLaterButton: pay

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: 312
        title: qsTrId("Store")
        onCloseClicked: screen.Close()

        ItemTile {
            id: token
            anchors.horizontalCenter: parent.horizontalCenter
            y: 44
            width: 104
            height: 104
        }
        Label {
            id: description
            x: 24
            y: 156
            width: frame.width - 48
            height: 64
            wrapMode: Text.WordWrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 12
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
        Button {
            id: pay
            spends: "token"
            x: 24
            y: frame.height - height - 26
            width: (frame.width - 60) / 2
            height: 52
            kind: ButtonControl.Plain
        }
        Button {
            id: useNow
            spends: "token"
            x: frame.width - width - 24
            y: pay.y
            width: pay.width
            height: 52
            kind: ButtonControl.Green
            text: qsTrId("Use")
        }
    }
}
