import QtQuick
import Client.Account
import Client.Ui

UIModalTitlesItem {
    id: row

    _title: name
    _bonuses: bonuses
    _kingdom: kingdom
    _icon: icon.picture

    implicitHeight: Math.max(92, bonuses.y + bonuses.height + 14)

    Card {
        width: row.width
        height: row.height

        Face {
            id: icon
            x: 12
            y: 12
            width: 64
            height: 64
        }
        Title {
            id: name
            x: 88
            y: 8
            width: parent.width - x - 12
            elide: Text.ElideRight
        }
        Caption {
            id: kingdom
            x: 88
            y: 34
        }
        Label {
            id: bonuses
            x: 88
            y: 56
            width: parent.width - x - 12
            wrapMode: Text.Wrap
        }
    }
}
