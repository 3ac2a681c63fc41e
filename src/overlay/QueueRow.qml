import QtQuick
import Client.Overlay
import Client.Ui

UIComponentQueueDisplayItem {
    id: row

    _description: description
    _timerLabel: time
    _actionButton: action
    _icon: icon
    _progressBar: bar
    _videoAdIndicator: video
    width: parent ? parent.width : 0
    implicitHeight: 44

    Frame {
        width: row.width
        height: row.height
        frame: "plate"
        solid: true
    }
    SpriteImage {
        id: icon
        x: 6
        y: 6
    }
    Label {
        id: description
        x: 44
        width: action.x - x - 6
        height: time.text === "" ? row.height : 24
        tone: Label.Light
        font.pixelSize: 14
        fontSizeMode: Text.Fit // long names have two lines if the row is narrow
        minimumPixelSize: 9
        wrapMode: Text.Wrap
        lineHeight: 0.8
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    ProgressBar {
        id: bar
        x: 44
        y: 23
        width: (video.visible ? video.x : action.x) - x - 6
        height: 16
    }
    Label {
        id: time
        x: 44
        y: 23
        width: bar.width
        height: 16
        tone: Label.Light
        edged: true
        font.pixelSize: 13
        horizontalAlignment: bar.visible ? Text.AlignHCenter : Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    SpriteImage {
        id: video
        x: action.x - width - 6
        y: 20
        width: 21
        height: 21
        visible: false
        sprite: "video"
    }
    Button {
        id: action
        x: row.width - width - 4
        y: 4
        width: 102
        height: 36
    }
}
