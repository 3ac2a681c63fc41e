import QtQuick
import Client.Account
import Client.Ui

UIModalChoosePlayerSideFullscreen {
    id: screen

    northSideButton: north
    southSideButton: south
    outsideButton: outside

    SpriteImage {
        anchors.fill: parent
        anchors.margins: -2
        sprite: "splash"
        fit: SpriteImage.Cover
    }
    ButtonControl {
        id: outside
        anchors.fill: parent
        frame: ""
        sound: ButtonControl.None
    }
    Column {
        anchors.centerIn: parent
        width: Math.min(screen.width - 48, 420)
        spacing: 24

        Frame {
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(parent.width, heading.implicitWidth + 112)
            height: 48
            frame: "ribbon"

            Title {
                id: heading
                x: 40
                width: parent.width - 80
                height: 42
                text: qsTrId("ChooseSideTitle")
                tone: Label.Light
                edged: true
                fontSizeMode: Text.HorizontalFit
                minimumPixelSize: 13
                horizontalAlignment: Text.AlignHCenter
                verticalAlignment: Text.AlignVCenter
            }
        }
        SideCard {
            id: north
            width: parent.width
            picture: "header_north"
            text: qsTrId("PlayerSideNorth")
        }
        SideCard {
            id: south
            width: parent.width
            picture: "header_south"
            text: qsTrId("PlayerSideSouth")
        }
    }
}
