import QtQuick
import Client.Account
import Client.Ui

PlayerProfileSection {
    id: section

    _toggleGroup: bar
    _tabHolder: holder
    _note: note
    implicitHeight: holder.implicitHeight > 0 ? holder.y + holder.implicitHeight : 0

    TabBar {
        id: bar
        width: section.width
    }
    Item {
        id: holder
        y: bar.height + 4
        width: section.width
        height: section.height - y
    }
    LoadingNote {
        id: note
        anchors.fill: holder
        nothing: qsTrId("PlayerNotFound")
    }
}
