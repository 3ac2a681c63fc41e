import QtQuick
import Client.Items
import Client.Ui

UIBoosterItem {
    id: row

    _icon: icon
    _title: title
    _description: description
    _timeLeft: time
    _getButton: more
    implicitHeight: Math.max(84, description.y + description.height + (isRunning ? 28 : 8))

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        id: icon
        x: 10
        y: 14
        width: 56
        height: 56
        opacity: row.isRunning ? 1 : 0.55
    }
    Label {
        id: title
        x: 76
        y: 8
        width: (more.visible ? more.x : row.width) - x - 8
        tone: row.isRunning ? Label.Ready : Label.Ink
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
    }
    Caption {
        id: description
        x: 76
        y: 30
        width: title.width
        wrapMode: Text.WordWrap
    }
    SpriteImage {
        x: 76
        y: time.y
        width: 20
        height: 20
        visible: row.isRunning
        sprite: "time"
    }
    Countdown {
        id: time
        x: 100
        y: row.height - 26
        visible: row.isRunning
        tone: Label.Ready
        font.pixelSize: 15
    }
    RoundButton {
        id: more
        x: row.width - width - 12
        y: (row.height - height) / 2
        width: 44
        height: 44
        kind: ButtonControl.Green
        icon: "plus"
    }
}
