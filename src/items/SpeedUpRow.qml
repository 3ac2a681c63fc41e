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
    Label {
        id: title
        x: 88
        y: 14
        width: (more.visible ? more.x : use.x) - x - 8
        wrapMode: Text.Wrap
        maximumLineCount: 2
    }
    Caption {
        id: description
        x: 88
        y: 48
        width: title.width
        elide: Text.ElideRight
    }
    Button {
        id: more
        x: use.x - width - 4
        y: (row.height - height) / 2
        width: 64
        kind: ButtonControl.Blue
    }
    Button {
        id: use
        x: row.width - width - 8
        y: (row.height - height) / 2
        width: 104
    }
}
