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
        width: Math.ceil(name.contentWidth)
        height: name.height

        Rectangle {
            x: levelHolder.visible ? -10 : -7
            width: nameHolder.width + 7 - x
            height: name.height
            radius: 9
            color: "#a0180c04"
        }
        Label {
            id: name
            x: (nameHolder.width - width) / 2
            width: levelHolder.visible ? 96 : 150 // objects with a level can stand side by side
            height: implicitHeight + 3
            tone: Label.Light
            font.pixelSize: 12
            wrapMode: Text.WordWrap // wider if a single word needs it
            horizontalAlignment: Text.AlignHCenter
            verticalAlignment: Text.AlignVCenter
        }
    }
    Frame {
        id: levelHolder
        x: nameHolder.visible && nameHolder.opacity > 0 ? nameHolder.x - 30 : -13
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
        x: nameHolder.x - 26
        y: levelHolder.visible ? 21 : 3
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
