import QtQuick
import Client.Marches
import Client.Ui

UIRallyListItem {
    id: row

    _rallyOwner: owner
    _rallyTarget: target
    _rallyIcon: icon
    _ralliedTroops: troops
    _rallyJoinedContainer: joined
    _rallyFullContainer: full
    _slider: bar
    _button: action

    implicitHeight: action.visible ? 268 : 220

    Card {
        anchors.fill: parent
    }
    ProgressBar { // at the top, so that the next rally's is in sight, too
        id: bar
        x: 12
        y: 12
        width: row.width - 24
        height: 26
    }
    RallySide {
        id: owner
        x: 8
        y: 48
        width: row.width / 2 - 24
    }
    SpriteImage {
        id: icon
        x: (row.width - width) / 2
        y: 138
        width: 36
        height: 36
    }
    RallySide {
        id: target
        x: row.width / 2 + 16
        y: 48
        width: row.width / 2 - 24
    }
    Label {
        id: troops
        x: 12
        y: 184
        width: row.width - 24
        horizontalAlignment: Text.AlignHCenter
    }
    SpriteImage {
        id: joined
        x: (full.visible ? full.x - 6 : row.width - 14) - width
        y: 182
        width: 28
        height: 28
        sprite: "check_dropshadow"
    }
    Caption {
        id: full
        x: row.width - implicitWidth - 14
        y: 188
        tone: Label.Missing
        text: qsTrId("MaxButton")
    }
    Button {
        id: action
        x: (row.width - width) / 2
        y: 214
        width: 200
        height: 44
    }
}
