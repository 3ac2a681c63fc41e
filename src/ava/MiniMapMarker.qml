import QtQuick
import Client.Ava
import Client.Ui

UIMiniMapBuilding {
    id: marker

    readonly property color ownerColour: ["#d8d2c4", "#6cc0ff", "#ff6a55"][owner]

    _building: building
    _allianceMember: member
    _icon: icon
    _name: name
    _points: points
    _occupation: occupation
    _captured: captured
    _button: button

    width: 96
    height: 84

    ButtonControl {
        id: button
        x: 24
        y: 12
        width: 48
        height: 48
        frame: "hollow"
        opacity: 0
    }
    Item {
        id: building
        anchors.fill: parent

        Rectangle { // the ground under the building
            x: (parent.width - width) / 2
            y: 46 - height / 2
            width: marker.isMain ? 66 : marker.isWagon ? 36 : 50
            height: width * 0.56
            radius: height / 2
            color: "#8c241a10"
            border.width: marker.isMain ? 4 : 3
            border.color: marker.ownerColour
        }
        SpriteImage {
            id: icon
            x: (parent.width - width) / 2
            y: (marker.isMain ? 58 : 55) - height
            width: marker.isMain ? 58 : marker.isWagon ? 30 : 44
            height: width
        }
        SpriteImage { // a flag or swords
            x: icon.x - 10
            y: icon.y - 4
            width: marker.isMain ? 26 : marker.isWagon ? 18 : 22
            height: width
            sprite: ["", "map_gathering_alliance", "map_gathering_enemy"][marker.owner]
        }
        Frame {
            x: parent.width / 2 + 8
            y: 6
            width: points.implicitWidth + 12
            height: 18
            visible: points.text !== ""
            frame: "count"

            Label {
                id: points
                anchors.centerIn: parent
                tone: Label.Gold
                font.pixelSize: 12
            }
        }
        Label {
            id: name
            y: marker.isMain ? 66 : 60
            width: parent.width
            tone: Label.Light
            edged: true
            font.pixelSize: 12
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            horizontalAlignment: Text.AlignHCenter
        }
        Frame {
            x: parent.width / 4 + 3 - width / 2
            y: -6
            width: occupation.implicitWidth + 12
            height: 18
            visible: occupation.text !== ""
            frame: "count"

            Countdown {
                id: occupation
                anchors.centerIn: parent
                color: marker.ownerColour
                font.pixelSize: 12
            }
        }
        ProgressBar {
            id: captured
            x: (parent.width - width) / 2
            y: name.y - height
            width: 48
            height: 8
            visible: occupation.text !== ""
            kind: [ProgressBarControl.Gold, ProgressBarControl.Blue, ProgressBarControl.Red][marker.owner]
        }
    }
    Rectangle {
        id: member
        x: (parent.width - width) / 2
        y: (parent.height - height) / 2
        width: 12
        height: 12
        radius: 6
        color: "#6cc0ff"
        border.width: 2
        border.color: "white"
    }
}
