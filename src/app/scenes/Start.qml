import QtQuick
import Client.App
import Client.Localization
import Client.Session
import Client.Ui

// The first scene. It is never destroyed, because its overlays may be needed in front of the main scene, too.
StartSceneManager {
    id: scene

    _splashScreen: splash
    _backgroundImageButton: splashButton
    _gameVersionText: version
    _progressSprite: progress
    _progressBarText: progressText
    _ring: wait

    PomeloManager {}
    NetworkConnectionManager {
        anchors.fill: parent
        z: 1
    }

    ButtonControl {
        id: splashButton
        anchors.fill: parent
        frame: ""
        visible: splash.visible
    }

    Item {
        id: splash
        anchors.fill: parent

        SpriteImage {
            anchors.fill: parent
            sprite: "splash"
            fit: SpriteImage.Cover
        }
        Component {
            id: wait

            SpinnerPlate {
                anchors.centerIn: parent
            }
        }
        SafeArea {
            SpriteImage {
                anchors.horizontalCenter: parent.horizontalCenter
                y: 8
                width: 122
                height: 122
                sprite: "crest"
            }
            ProgressBar {
                id: progress
                width: parent.width - 96
                height: 24
                anchors.horizontalCenter: parent.horizontalCenter
                anchors.bottom: parent.bottom
                anchors.bottomMargin: 80
            }
            Label {
                id: progressText
                anchors.horizontalCenter: parent.horizontalCenter
                anchors.bottom: progress.top
                anchors.bottomMargin: 8
                color: Theme.light
                style: Text.Outline
                styleColor: "#c0301505"
            }
            Caption {
                id: version
                anchors.horizontalCenter: parent.horizontalCenter
                anchors.bottom: parent.bottom
                anchors.bottomMargin: 24
                color: Theme.light
                style: Text.Outline
                styleColor: "#80301505"
            }
        }
    }

    NativeDialogView {
        anchors.fill: parent
        z: 2
    }
    SignInStandIn {
        anchors.fill: parent
        z: 2
    }
    VideoStandIn {
        anchors.fill: parent
        z: 2
    }

    LocalizationHelper {}
    // The last item is completed first: the fonts must be set up before any text is laid out.
    FontHelper {
        baseRegularFonts: [Theme.textFont.family]
        baseBoldFonts: [Theme.titleFont.family]
    }
}
