import QtQuick
import Client.Marches
import Client.Ui

TroopTypeWithSliderComponent {
    id: row

    troopIcon: icon
    troopNameLabel: name
    troopTypeLabel: type
    troopsIdleLabel: idle
    troopSlider: amount

    implicitHeight: 84

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 10
        y: 4
        width: 60
        height: 60
    }
    Caption {
        id: type
        x: 4
        y: 63
        width: 72
        font.pixelSize: 12
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 10
        horizontalAlignment: Text.AlignHCenter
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
        visible: row.enabled
        sprite: "city"
    }
    Caption {
        id: idle
        x: row.width - implicitWidth - 14
        y: 10
        visible: row.enabled
    }
    AmountPicker {
        id: amount
        x: 80
        y: 32
        width: row.width - 90
    }
}
