import QtQuick
import Client.Ui

UIComponentModalInfo {
    id: row

    property alias title: name.text

    _name: name
    _amount: amount
    _icon: icon
    _button: button

    implicitWidth: 384
    implicitHeight: 34

    Caption {
        id: name
        x: 10
        width: Math.min(implicitWidth, amount.text === "" ? icon.x - x - 8 : row.width * 0.55)
        height: row.height - 2
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    Label {
        id: amount
        x: name.x + name.width + 8
        width: row.width - x - (button.visible ? 46 : 10)
        height: row.height - 2
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignRight
        verticalAlignment: Text.AlignVCenter
    }
    SpriteImage {
        id: icon
        x: row.width - width - 10
        y: 4
        width: 24
        height: 24
        visible: sprite !== ""
    }
    RoundButton {
        id: button
        x: row.width - width - 6
        y: -1
        width: 34
        height: 34
        visible: false
        kind: ButtonControl.Plain
        icon: "next"
    }
    Divider {
        y: row.height - 2
        width: row.width
    }
}
