import Client.Account
import Client.Ui

UIModalChoosePlayerSideFullscreen {
    id: screen

    sides: cards
    outsideButton: outside

    SpriteImage {
        anchors.fill: parent
        anchors.margins: -2
        sprite: "splash"
        fit: SpriteImage.Cover
    }
    Dim {
        anchors.fill: parent

        ButtonControl {
            id: outside
            anchors.fill: parent
            frame: ""
            sound: ButtonControl.None
        }
    }
    SideCards {
        id: cards
        anchors.centerIn: parent
        width: Math.min(screen.width - 48, 420)
    }
}
