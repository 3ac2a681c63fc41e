import QtQuick
import Client.Research
import Client.Ui

UIInjuredTroopButton {
    id: button

    troopRemainingAmount: remaining
    troopSelectedAmount: selected
    troopName: name
    troopIcon: icon

    implicitWidth: 120
    implicitHeight: 132

    Frame {
        anchors.fill: parent
        frame: "card"
    }
    SpriteImage {
        id: icon
        anchors.horizontalCenter: parent.horizontalCenter
        y: 8
        width: 56
        height: 56
    }
    Label {
        id: name
        y: 66
        width: button.width
        horizontalAlignment: Text.AlignHCenter
        elide: Text.ElideRight
        font.pixelSize: 14
    }
    Label {
        id: selected
        y: 84
        width: button.width
        horizontalAlignment: Text.AlignHCenter
    }
    Label {
        id: remaining
        y: 106
        width: button.width
        tone: Label.SoftInk
        horizontalAlignment: Text.AlignHCenter
        font.pixelSize: 14
    }
}
