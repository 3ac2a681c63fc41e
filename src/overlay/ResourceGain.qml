import QtQuick
import Client.Ui

// What has come in of a resource while the player was away. Rises from behind the jobs to the lower edge of the plate,
// and a second later into the amount; one resource after the other.
Label {
    id: gain
    x: 30
    width: parent.width - 30
    opacity: 0
    tone: Label.LightReady
    edged: true
    font.pixelSize: 15
    font.bold: true
    fontSizeMode: Text.HorizontalFit
    minimumPixelSize: 11

    SequentialAnimation {
        running: true

        PauseAnimation { duration: Math.max(0, gain.parent.x) }
        ParallelAnimation {
            NumberAnimation { target: gain; property: "opacity"; to: 1; duration: 150 }
            NumberAnimation { target: gain; property: "y"; from: 70; to: 27; duration: 450; easing.type: Easing.OutBack }
        }
        PauseAnimation { duration: 950 }
        ParallelAnimation {
            NumberAnimation { target: gain; property: "opacity"; to: 0; duration: 250 }
            NumberAnimation { target: gain; property: "y"; to: 5; duration: 250 }
        }
    }
}
