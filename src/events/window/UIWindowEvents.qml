import QtQuick
import Client.Events
import Client.Ui

UIWindowEvents {
    id: screen

    cancelSelection: back.visible ? back : frame.closeButton
    _backButton: back
    _eventDisplayScroller: events
    _emptyText: empty
    _eventDetails: details
    _winterThemedBackground: winter
    _snowEffect: snow

    PageFrame {
        id: frame
        title: qsTrId("EventsWindowTitle")
        onCloseClicked: screen.Close()

        SpriteImage {
            id: winter
            x: 12
            y: frame.height - height - 12
            width: frame.width - 24
            height: 200
            fit: SpriteImage.Cover
            sprite: "christmas-background"
            visible: false

            Rectangle {
                anchors.fill: parent
                gradient: Gradient {
                    GradientStop { position: 0; color: Qt.tint(Theme.upperPaper, Qt.alpha(Theme.paper, 0.72)) }
                    GradientStop { position: 1; color: Qt.alpha(Theme.paper, 0.2) }
                }
            }
        }
        RoundButton {
            id: back
            x: -8
            y: -12
            width: 40
            height: 40
            icon: "back"
        }
        ScrollList {
            id: events
            isOnPicture: winter.visible
            x: 16
            y: 36
            width: frame.width - 32
            height: frame.height - y - 20
            delegate: EventRow {}
            header: EventCalendarDoor {
                width: ListView.view?.width ?? 0
            }
        }
        Label {
            id: empty
            anchors.centerIn: parent
            width: frame.width - 80
            tone: Label.SoftInk
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
            text: qsTrId("EventsNone")
        }
        EventDetails {
            id: details
            isOnPicture: winter.visible
            x: 16
            y: 36
            width: frame.width - 32
            height: frame.height - y - 20
            visible: false
        }
        Snow {
            id: snow
            anchors.fill: parent
            anchors.margins: 12
            visible: false
        }
        Confetti {
            anchors.fill: parent
            thrown: screen.confetti
        }
    }
}
