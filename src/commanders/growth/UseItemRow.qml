import QtQuick
import Client.Commanders
import Client.Items
import Client.Ui

UICommanderUseItem {
    id: row

    _item: item
    _name: name
    _useButton: use
    _useManyButton: useMany
    implicitHeight: 72

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: item
        x: 6
        y: 6
        width: 60
        height: 60
    }
    Label {
        id: name
        x: 74
        width: buttons.x - x - 8
        height: row.height
        wrapMode: Text.Wrap
        maximumLineCount: 3
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    Row {
        id: buttons
        x: row.width - width - 8
        y: 13
        spacing: 6

        Button {
            id: useMany
            spends: name.text
            width: 76
            height: 46
            kind: ButtonControl.Plain
        }
        Button {
            id: use
            spends: name.text
            width: 84
            height: 46
            kind: ButtonControl.Green
            text: qsTrId("Use")
        }
    }
}
