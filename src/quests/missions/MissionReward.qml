import QtQuick
import Client.Quests
import Client.Ui

UIComponentMissionReward {
    id: cell

    _icon: icon
    _text: label
    implicitWidth: label.x + label.implicitWidth + 4
    implicitHeight: 24

    SpriteImage {
        id: icon
        width: 24
        height: 24
    }
    Label {
        id: label
        x: 27
        height: cell.height
        font.pixelSize: 14
        verticalAlignment: Text.AlignVCenter
    }
}
