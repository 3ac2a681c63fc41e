import QtQuick
import Client.Account
import Client.Ui

// An account used on this device; a tap fills in its address.
UIComponentAccountSelector {
    id: row

    _username: name
    _email: address
    _details: lastLogin
    _avatar: portrait.picture
    _button: button
    height: 56

    ButtonControl {
        id: button
        anchors.fill: parent
        frame: "card"

        Face {
            id: portrait
            x: 8
            y: 7
            width: 42
            height: 42
        }
        Label {
            id: name
            x: 58
            y: 7
            width: lastLogin.x - x - 8
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            elide: Text.ElideRight
        }
        Caption {
            id: address
            x: 58
            y: 30
            width: parent.width - x - 10
            elide: Text.ElideRight
        }
        Caption {
            id: lastLogin
            x: parent.width - width - 10
            y: 9
        }
    }
}
