import QtQuick
import Client.Alliances
import Client.Ui

UIComponentUserDisplay {
    id: row

    _header: header
    _member: member
    _door: door
    _rank: rank
    _name: name
    _lastSeen: note
    _points: points
    _backgroundMyPlayer: own
    _flag: flag
    _face: face.picture
    _actionButton: action
    _activeIndicator: online
    _overlay: removed
    _toggle: registration

    implicitWidth: 384
    implicitHeight: 60

    ListHeader {
        id: header
        y: 14
        width: row.width
    }
    Item {
        id: member
        width: row.width
        height: 60

        Rectangle {
            id: own
            anchors.fill: parent
            anchors.bottomMargin: 2
            color: Theme.gold
            opacity: 0.35
            radius: 6
        }
        ButtonControl {
            id: door
            anchors.fill: parent
            frame: ""

            Rectangle {
                anchors.fill: parent
                visible: door.pressed
                color: Theme.softLight
                opacity: 0.6
                radius: 6
            }
        }
        Row {
            id: before
            x: 4
            height: parent.height - 2
            spacing: 6

            Label {
                id: rank
                width: Math.max(28, implicitWidth)
                visible: text !== ""
                height: parent.height
                tone: Label.SoftInk
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
            }
            Item {
                width: face.sprite !== "" ? face.width : flag.width
                height: parent.height
                visible: face.sprite !== "" || flag.sprite !== ""

                Face {
                    id: face
                    y: 7
                    width: 44
                    height: 44
                }
                SpriteImage { // a small badge if there is a face, to leave room for the name
                    id: flag
                    y: face.sprite !== "" ? 37 : 17
                    width: face.sprite !== "" ? 20 : 32
                    height: width * 0.75
                }
            }
        }
        Label { // a long name extends over the number, which moves down beside the note
            id: name

            readonly property real room: after.x - x - (online.visible ? 24 : 8)
            readonly property bool isLong: points.text !== ""
                                            && implicitWidth * minimumPixelSize > room * font.pixelSize
            readonly property bool isAbove: note.text !== "" || isLong

            x: before.x + before.width + 8
            y: isAbove ? 6 : 0
            width: Math.min(implicitWidth, isLong ? room + points.width : room)
            height: isAbove ? 22 : member.height - 2
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 12
            elide: Text.ElideRight
            verticalAlignment: Text.AlignVCenter
        }
        Rectangle {
            id: online
            x: name.x + name.contentWidth + 6
            y: name.y + (name.height - height) / 2
            width: 10
            height: 10
            radius: 5
            color: Theme.ready
        }
        Label {
            id: note
            x: name.x
            y: 28
            width: after.x - x - 8
            height: 30
            markup: true
            font.pixelSize: 14
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            lineHeight: 0.9
            wrapMode: Text.WordWrap
            elide: Text.ElideRight
        }
        Row {
            id: after
            x: member.width - width - 6
            height: parent.height - 2
            spacing: 8

            Label {
                id: points
                y: name.isLong ? 28 : 0
                height: name.isLong ? 22 : parent.height
                verticalAlignment: Text.AlignVCenter
            }
            Button {
                id: action
                y: 8
                width: Math.min(implicitWidth, 128)
                height: 42
            }
            Switch {
                id: registration
                y: 13
            }
        }
        Divider {
            y: parent.height - 2
            width: parent.width
        }
        Rectangle {
            id: removed
            anchors.fill: parent
            color: Theme.softLight
            opacity: 0.7
        }
    }
}
