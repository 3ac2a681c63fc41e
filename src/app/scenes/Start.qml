import QtQuick
import Client.App
import Client.Localization
import Client.Session
import Client.Ui

// The first scene. It stays for good: its overlays cover the main scene when they are needed there.
StartSceneManager {
    id: scene

    _splashScreen: splash
    _backgroundImageButton: splashButton
    _gameVersionText: version
    _progressSprite: progress
    _progressBarText: progressText
    _maintenanceScreen: maintenance
    _maintenanceDate: maintenanceDate
    _maintenanceButton: maintenanceButton

    PomeloManager {}
    NetworkConnectionManager {
        anchors.fill: parent
        z: 1
        _warningOverlay: connectionProblem

        SafeArea {
            Frame {
                id: connectionProblem
                visible: false
                anchors.horizontalCenter: parent.horizontalCenter
                y: 8
                width: 272
                height: 48
                frame: "button-red"

                Label {
                    anchors.centerIn: parent
                    text: qsTrId("LostConnection")
                    color: Theme.light
                }
            }
        }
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

    Notice {
        id: maintenance
        visible: false
        z: 0.5 // above those that are made later
        anchors.fill: parent
        icon: "build_icon"
        title: qsTrId("ScreenMaintenanceTitle")
        text: qsTrId("ScreenMaintenanceText")

        Caption {
            id: maintenanceDate
            anchors.horizontalCenter: parent.horizontalCenter
        }
        Button {
            id: maintenanceButton
            anchors.horizontalCenter: parent.horizontalCenter
            text: qsTrId("ScreenMaintenanceNews")
        }
    }

    NativeDialogView {
        anchors.fill: parent
        z: 2
        _box: dialog
        _title: dialog.titleLabel
        _text: dialog.textLabel
        _button: dialogButton
        _cancelButton: dialogCancel

        Notice {
            id: dialog
            visible: false
            anchors.fill: parent

            Row {
                anchors.horizontalCenter: parent.horizontalCenter
                spacing: 16

                Button {
                    id: dialogCancel
                    kind: ButtonControl.Plain
                }
                Button {
                    id: dialogButton
                }
            }
        }
    }

    SignInStandIn {
        anchors.fill: parent
        z: 2
        _sheet: people
        _service: people.titleLabel
        _firstPerson: robin
        _secondPerson: mika
        _cancelButton: nobody

        Notice {
            id: people
            anchors.fill: parent
            visible: false

            Button {
                id: robin
                width: parent.width
                kind: ButtonControl.Blue
                text: "Robin Ashford"
            }
            Button {
                id: mika
                width: parent.width
                kind: ButtonControl.Blue
                text: "Mika Waldner"
            }
            Button {
                id: nobody
                width: parent.width
                kind: ButtonControl.Plain
                text: qsTrId("Cancel")
            }
        }
    }

    VideoStandIn {
        anchors.fill: parent
        z: 2
        _film: film
        _progress: watched

        Dim {
            id: film
            anchors.fill: parent
            visible: false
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

    LocalizationHelper {}
    // The last one is complete first: the faces must be known before any text is laid out.
    FontHelper {
        baseRegularFonts: [Theme.textFont.family]
        baseBoldFonts: [Theme.titleFont.family]
    }
}
