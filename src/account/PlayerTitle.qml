import QtQuick
import Client.Account
import Client.Ui

UIPlayerProfileTitle {
    id: title

    _name: name
    _icon: icon.picture

    implicitWidth: name.x + name.implicitWidth + 10
    implicitHeight: 32

    Frame {
        anchors.fill: parent
        frame: "card"
    }
    Face {
        id: icon
        width: title.height
        height: title.height
    }
    Label {
        id: name
        x: 38
        height: title.height - 2
        font.pixelSize: 14
        verticalAlignment: Text.AlignVCenter
    }
}
