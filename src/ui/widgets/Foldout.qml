import QtQuick
import Client.Ui

// A heading that expands and collapses its content. It is collapsed whenever its window opens.
Item {
    id: foldout

    property alias title: heading.text
    property bool expanded: false
    default property alias content: column.data

    implicitWidth: 384
    implicitHeight: header.height + (expanded ? column.height + 8 : 0)
    clip: true
    onVisibleChanged: if (visible) expanded = false

    Behavior on implicitHeight {
        NumberAnimation {
            duration: 160
        }
    }

    ButtonControl {
        id: header
        width: foldout.width
        height: Math.max(44, heading.implicitHeight + 16)
        frame: "card"
        onClicked: foldout.expanded = !foldout.expanded

        Label {
            id: heading
            x: 14
            width: header.width - 56
            height: header.height
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignLeft
            verticalAlignment: Text.AlignVCenter
        }
        SpriteImage {
            x: header.width - 34
            y: (header.height - height) / 2
            width: 20
            height: 20
            sprite: "next"
            tint: Theme.softInk
            rotation: foldout.expanded ? 90 : 0

            Behavior on rotation {
                NumberAnimation {
                    duration: 160
                }
            }
        }
    }
    Column {
        id: column
        y: header.height + 8
        width: foldout.width
        visible: foldout.height > header.height
        spacing: 8
    }
}
