import Client.Messaging
import Client.Ui

UIChatBubbleListing {
    id: row

    _sample: sample
    _checkmark: checkmark
    implicitHeight: sample.height + 16
    frame: "card"

    SpriteImage {
        id: checkmark
        x: 14
        y: (row.height - height) / 2
        width: 28
        height: 28
        sprite: "check_dropshadow"
    }
    Spinner {
        anchors.fill: checkmark
        visible: row.loading
    }
    ChatMessageRow {
        id: sample
        y: 10
        width: row.width
        enabled: false
    }
}
