import QtQuick
import Client.Ava
import Client.Ui

UIComponentAvAParticipant {
    id: side

    property bool isOwn: true
    readonly property int towardsEdge: isOwn ? Text.AlignLeft : Text.AlignRight

    _name: name
    _points: points
    _pointsPerMinute: gain
    _membersButton: members
    _teleportsButton: teleports

    component Count: ButtonControl {
        id: count
        width: 46
        height: 20
        frame: "count"

        SpriteImage {
            x: 5
            y: 3
            width: 14
            height: 14
            sprite: count.icon
        }
        Label {
            x: 21
            width: parent.width - 25
            height: parent.height
            text: count.text
            tone: Label.Light
            font.pixelSize: 13
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 11
            verticalAlignment: Text.AlignVCenter
        }
    }

    Label {
        id: name
        width: side.width
        height: 18
        color: side.isOwn ? "#8fd0ff" : "#ff9d8f"
        edged: true
        font.pixelSize: 14
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 10
        elide: Text.ElideRight
        horizontalAlignment: side.towardsEdge
        verticalAlignment: Text.AlignVCenter
    }
    Title {
        id: points
        x: side.isOwn ? 0 : side.width - width
        y: 16
        width: side.width - gain.implicitWidth - 8
        height: 26
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        tone: Label.Light
        edged: true
        horizontalAlignment: side.towardsEdge
        verticalAlignment: Text.AlignVCenter
    }
    Count {
        id: members
        x: side.isOwn ? 0 : side.width - width
        y: 42
        icon: "alliance_icon"
    }
    Count {
        id: teleports
        x: side.isOwn ? 50 : side.width - width - 50
        y: 42
        icon: "teleport_advanced"
    }
    Label {
        id: gain
        x: side.isOwn ? side.width - width : 0
        y: 20
        width: side.width - Math.min(points.width, points.implicitWidth) - 8
        height: 20
        tone: Label.SoftLight
        font.pixelSize: 12
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: side.towardsEdge
        verticalAlignment: Text.AlignVCenter
    }
}
