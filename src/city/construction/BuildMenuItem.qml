import QtQuick
import Client.City
import Client.Ui

BuildMenuItemControl {
    id: item

    _description: description
    _warning: warning
    frame: "card"
    implicitHeight: 80

    SpriteImage {
        x: 4
        y: 3
        width: 104
        height: item.height - 8
        sprite: item.icon
    }
    Label {
        x: 116
        y: 14
        width: item.width - x - 44
        text: item.text
        fontSizeMode: Text.HorizontalFit
        elide: Text.ElideRight
    }
    Caption {
        id: description
        x: 116
        y: 42
        width: item.width - x - 44
        fontSizeMode: Text.HorizontalFit
        elide: Text.ElideRight
    }
    Caption {
        id: warning
        x: 116
        y: 42
        width: item.width - x - 44
        tone: Label.Missing
        text: qsTrId("BuildMenuWarning")
        fontSizeMode: Text.HorizontalFit
        elide: Text.ElideRight
        visible: false
    }
    SpriteImage {
        x: item.width - 36
        y: (item.height - height) / 2
        width: 24
        height: 24
        sprite: "next"
        tint: Theme.softInk
    }
}
