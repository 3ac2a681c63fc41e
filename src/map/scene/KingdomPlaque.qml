import QtQuick
import Client.Map
import Client.Ui

// The label on a city's walls, or below any other object. Its origin is the middle of the name's upper edge.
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
        height: name.contentHeight + 3

        Rectangle {
            x: -7
            width: nameHolder.width + 14
            height: nameHolder.height
            radius: 9
            color: "#a0180c04"
        }
        Label {
            id: name
            x: (nameHolder.width - width) / 2
            y: 1.5
            width: levelHolder.visible ? 126 : 150 // objects with a level can stand side by side
            tone: Label.Light
            font.pixelSize: 12
            fontSizeMode: levelHolder.visible ? Text.HorizontalFit : Text.FixedSize
            minimumPixelSize: 10
            wrapMode: Text.WordWrap // wider if a single word needs it
            horizontalAlignment: Text.AlignHCenter
        }
    }
    Frame {
        id: levelHolder
        x: -13
        y: nameHolder.visible ? -19 : -1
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
        x: levelHolder.visible ? -33 : nameHolder.x - 26
        y: levelHolder.visible ? -15 : 3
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
        x: 14
        y: -21
        width: 23
        height: 23
    }
}
