import QtQuick
import Client.Ui

// A question that shows its answer when it is tapped.
Item {
    id: row

    required property var modelData
    property bool expanded: false

    width: parent ? parent.width : 0
    height: expanded ? answer.y + answer.height + 12 : 48
    clip: true

    Card {
        anchors.fill: parent
    }
    Label {
        x: 12
        width: parent.width - 56
        height: 48
        text: row.modelData.question
        verticalAlignment: Text.AlignVCenter
        elide: Text.ElideRight
    }
    Label {
        id: answer
        x: 12
        y: 48
        width: parent.width - 24
        text: row.modelData.answer
        color: Theme.softInk
        wrapMode: Text.Wrap
    }
    Label {
        x: parent.width - 32
        height: 48
        text: "›"
        font.pixelSize: 24
        verticalAlignment: Text.AlignVCenter
        rotation: row.expanded ? -90 : 0
        Behavior on rotation { NumberAnimation { duration: 300 } }
    }
    MouseArea {
        width: parent.width
        height: 48
        onClicked: row.expanded = !row.expanded
    }
}
