import QtQuick
import Client.Events
import Client.Ui

UIBattleRoyaleItem {
    id: row

    _icon: icon
    _title: title
    _lootCapacity: capacity
    _lootCapacityTitle: capacityTitle
    _progressBar: taken
    implicitWidth: 386
    implicitHeight: 72

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 10
        y: 8
        width: 56
        height: 56
    }
    Label {
        id: title
        x: 76
        y: 10
        width: capacityTitle.x - x - 8
        elide: Text.ElideRight
    }
    Caption {
        id: capacityTitle
        x: capacity.x - width - 6
        y: 12
        text: qsTrId("Capacity")
    }
    Label {
        id: capacity
        x: row.width - width - 12
        y: 10
    }
    ProgressBar {
        id: taken
        x: 76
        y: 38
        width: row.width - x - 12
    }
}
