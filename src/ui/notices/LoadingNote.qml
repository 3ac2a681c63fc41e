import QtQuick
import Client.Ui

UILoadingNote {
    id: note

    property string nothing: qsTrId("InventoryEmpty")
    property alias tone: words.tone

    visible: shown !== UILoadingNote.Content
    _againButton: again

    Spinner {
        anchors.centerIn: parent
        visible: note.shown === UILoadingNote.Waiting
        opacity: visible ? 1 : 0

        // Most answers are there before anybody would see a ring.
        Behavior on opacity {
            SequentialAnimation {
                PauseAnimation {
                    duration: 300
                }
                NumberAnimation {
                    duration: 100
                }
            }
        }
    }
    Column {
        anchors.centerIn: parent
        width: Math.min(note.width - 24, 340)
        spacing: 16
        visible: note.shown !== UILoadingNote.Waiting

        Paragraph {
            id: words
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            tone: Label.SoftInk
            text: note.shown === UILoadingNote.Failed ? qsTrId("ActionNotCompleted") : note.nothing
        }
        Button {
            id: again
            anchors.horizontalCenter: parent.horizontalCenter
            width: Math.min(parent.width, 180)
            visible: note.shown === UILoadingNote.Failed
            kind: ButtonControl.Plain
            text: qsTrId("TryAgainButton")
        }
    }
}
