import QtQuick
import Client.Marches
import Client.Ui

TroopTypeWithSliderComponent {
    id: row

    troopIcon: icon
    troopNameLabel: name
    troopsIdleLabel: idle
    troopSlider: amount

    implicitHeight: 84

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 8
        y: 10
        width: 64
        height: 64
    }
    Label {
        id: name
        x: 82
        y: 8
        width: row.width - 180
        elide: Text.ElideRight
    }
    SpriteImage {
        x: row.width - idle.implicitWidth - 36
        y: 9
        width: 18
        height: 18
        sprite: "city"
    }
    Caption {
        id: idle
        x: row.width - implicitWidth - 14
        y: 10
    }
    AmountPicker {
        id: amount
        x: 80
        y: 32
        width: row.width - 90
    }
}
