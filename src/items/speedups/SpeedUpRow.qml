import QtQuick
import Client.Items
import Client.Ui

UISpeedUpItem {
    id: row

    _itemDisplay: item
    _title: title
    _description: description
    _multipleUseButton: more
    _button: use
    implicitHeight: 88

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: item
        x: 8
        y: 8
        width: 72
        height: 72
    }
    Title {
        id: title
        x: 92
        y: 14
        width: (more.visible ? more.x : use.x) - x - 8
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 14
        elide: Text.ElideRight
    }
    Caption {
        id: description
        x: 92
        y: 42
        width: title.width
        height: 38
        wrapMode: Text.Wrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        lineHeight: 0.9
        elide: Text.ElideRight
    }
    Button {
        id: more
        x: use.x - width - 4
        y: use.y
        width: 68
        height: use.height
        kind: ButtonControl.Blue
    }
    Button {
        id: use
        x: row.width - width - 8
        y: (row.height - height) / 2
        width: 112
        height: 60
    }
}
