import QtQuick
import Client.Store
import Client.Ui

UIComponentSubscriptionInformationListEntry {
    id: row

    _icon: icon
    _label: label
    implicitWidth: 386
    implicitHeight: Math.max(40, label.implicitHeight + 8)

    SpriteImage {
        id: icon
        x: 8
        y: (row.height - height) / 2
        width: 32
        height: 32
    }
    Label {
        id: label
        x: 50
        width: row.width - x - 8
        height: row.height
        font.weight: Font.Normal
        wrapMode: Text.Wrap
        verticalAlignment: Text.AlignVCenter
    }
}
