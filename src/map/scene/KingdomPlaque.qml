import QtQuick
import Client.Map
import Client.Ui

// The label below a tile's picture. Its origin is the middle of its upper edge.
KingdomPlate {
    _nameHolder: nameHolder
    _name: name
    _levelHolder: levelHolder
    _level: level
    _country: country
    _gatherer: gatherer
    _title: title.picture

    Item {
        id: nameHolder
        x: -width / 2
        width: name.width
        height: name.height

        Rectangle {
            x: levelHolder.visible ? -10 : -7
            width: name.width + 14 - x - 7
            height: name.height
            radius: 9
            color: "#a0180c04"
        }
        Label {
            id: name
            width: Math.min(implicitWidth, 150)
            height: implicitHeight + 3
            tone: Label.Light
            font.pixelSize: 12
            elide: Text.ElideRight
            wrapMode: Text.Wrap
            maximumLineCount: 2
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Frame {
        id: levelHolder
        x: nameHolder.visible ? nameHolder.x - 30 : -13
        y: -1
        width: 26
        height: 20
        frame: "plate"

        Label {
            id: level
            anchors.centerIn: parent
            tone: Label.Gold
            font.pixelSize: 12
        }
    }
    SpriteImage {
        id: country
        x: nameHolder.x + nameHolder.width + 9
        y: 3
        width: 18
        height: 13
        visible: nameHolder.visible && sprite !== ""
        opacity: nameHolder.opacity
    }
    SpriteImage {
        id: gatherer
        x: -15
        y: -58
        width: 30
        height: 30
        visible: sprite !== ""
    }
    Face {
        id: title
        x: -16
        y: -34
        width: 32
        height: 32
    }
}
