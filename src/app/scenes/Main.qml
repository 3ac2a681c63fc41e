pragma ComponentBehavior: Bound
import QtQuick
import Client.Ava
import Client.City
import Client.Overlay
import Client.Session
import Client.Tutorial
import Client.Ui

// The main scene, from back to front: the city or the map, the overlay, and the screens.
GameController {
    _cityView: city

    CityScene {
        id: city
        objectName: "City"
        anchors.fill: parent
    }

    SafeArea {
        MainOverlay {
            anchors.fill: parent
        }
        MapLayer {
            anchors.fill: parent
        }
        UIAvANotification {
            anchors.fill: parent
        }
        UIComponentCoordinatesNotification {
            anchors.fill: parent
            anchors.topMargin: 136 // below the running jobs
        }
        UITriumph {
            anchors.fill: parent
        }
        ScreenManager {
            anchors.fill: parent
            overlay: dim

            Dim {
                id: dim
                anchors.fill: parent
            }
        }
        UIManager {
            anchors.fill: parent
        }
        TutorialManager {
            anchors.fill: parent
        }
        UITooltip {
            anchors.fill: parent
        }
        UINotification { // without anchors, since it moves below "Connection lost"
            width: parent.width
            height: parent.height
        }
        ErrorDisplay {
            anchors.fill: parent
        }
    }

    InputBlocker {
        id: blocker
        _ring: wait
        anchors.fill: parent
        visible: false

        LateNote { ring: wait }
        SpinnerPlate {
            id: wait
            anchors.centerIn: parent

            // Delayed, so that it doesn't flicker on quick replies.
            SequentialAnimation {
                running: blocker.visible
                PropertyAction { target: wait; property: "opacity"; value: 0 }
                PauseAnimation { duration: 300 }
                NumberAnimation { target: wait; property: "opacity"; to: 1; duration: 150 }
            }
        }
    }
}
