pragma ComponentBehavior: Bound
import QtQuick
import Client.Ui

// What has come in of a resource while the player was away: a heap in front of the city, of which one piece after the
// other flies into the plate. The heaps appear one after the other, too.
Label {
    id: gain

    property ResourceButton plate
    readonly property int start: Math.max(0, 0.7 * plate.x) // the last one has to arrive in time on tablets, too

    x: plate.x
    y: 370 // the middle of the city
    width: plate.width
    height: 28
    opacity: 0
    tone: Label.LightReady
    edged: true
    font.pixelSize: 17
    font.bold: true
    fontSizeMode: Text.HorizontalFit
    minimumPixelSize: 11
    horizontalAlignment: Text.AlignHCenter
    verticalAlignment: Text.AlignVCenter

    Rectangle {
        z: -1
        width: gain.width
        height: gain.height
        radius: height / 2
        color: "#d02b1a0e"
        border.color: "#8a6a35"
    }
    SequentialAnimation {
        running: true

        PauseAnimation { duration: gain.start }
        ParallelAnimation {
            NumberAnimation { target: gain; property: "opacity"; to: 1; duration: 150 }
            NumberAnimation { target: gain; property: "scale"; from: 0.3; to: 1; duration: 300; easing.type: Easing.OutBack }
        }
        PauseAnimation { duration: 1150 }
        NumberAnimation { target: gain; property: "opacity"; to: 0; duration: 250 }
    }

    Repeater {
        model: [Qt.point(-17, -6), Qt.point(17, -5), Qt.point(0, -18), Qt.point(-8, 1), Qt.point(10, 3)]

        SpriteImage {
            id: piece

            required property int index
            required property point modelData

            x: gain.width / 2 + modelData.x - width / 2
            y: modelData.y - 38
            width: 46
            height: 46
            sprite: gain.plate.icon

            SequentialAnimation {
                running: true

                PauseAnimation { duration: gain.start + 800 + 70 * (4 - piece.index) }
                ParallelAnimation {
                    NumberAnimation { target: piece; property: "x"; to: -10; duration: 420; easing.type: Easing.OutQuad }
                    NumberAnimation { target: piece; property: "y"; to: -gain.y - 9; duration: 420; easing.type: Easing.InQuad }
                    NumberAnimation { target: piece; property: "scale"; to: 0.75; duration: 420 }
                }
                PropertyAction { target: piece; property: "visible"; value: false }
            }
        }
    }
}
