import Client.App
import Client.Ui

VideoFilm {
    _progress: watched

    anchors.fill: parent
    visible: false

    Dim {
        anchors.fill: parent
        color: "black"

        SpriteImage {
            anchors.centerIn: parent
            width: 160
            height: 160
            sprite: "video"
        }
        ProgressBar {
            id: watched
            x: 24
            y: parent.height - 48
            width: parent.width - 48
        }
    }
}
