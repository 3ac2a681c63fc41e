import QtQuick
import Client.Ui

// A message in the middle of the screen that the player has to deal with first. Its children appear below the text.
Item {
    id: notice

    property string icon
    property alias title: titleLabel.text
    property alias text: textLabel.text
    readonly property Label titleLabel: titleLabel
    readonly property Label textLabel: textLabel
    default property alias content: column.data

    Rectangle {
        anchors.fill: parent
        color: "#a0140a04"
        Frame { anchors.fill: parent; solid: true }
    }
    Panel {
        anchors.centerIn: parent
        width: Math.min(notice.width - 48, 400)
        height: column.height + 56

        Column {
            id: column
            x: 28
            y: 28
            width: parent.width - 56
            spacing: 16

            SpriteImage {
                anchors.horizontalCenter: parent.horizontalCenter
                width: 64
                height: 64
                visible: notice.icon !== ""
                sprite: notice.icon
            }
            Title {
                id: titleLabel
                width: parent.width
                visible: text !== ""
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
            }
            Label {
                id: textLabel
                width: parent.width
                visible: text !== ""
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.Wrap
            }
        }
    }
}
