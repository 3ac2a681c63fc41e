import QtQuick
import Client.Ui

UILoadingNote {
    id: note

    property string nothing: qsTrId("InventoryEmpty")
    property alias tone: words.tone
    readonly property bool isFlat: height < 100 // text and button side by side

    visible: shown !== UILoadingNote.Content
    _againButton: again

    Spinner {
        anchors.centerIn: parent
        height: Math.min(implicitHeight, note.height - 8)
        width: height
        visible: note.shown === UILoadingNote.Waiting
        opacity: visible ? 1 : 0

        // Most replies arrive before anybody would notice a spinner.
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
    Grid {
        readonly property real room: Math.min(note.width - 24, 340)
        anchors.centerIn: parent
        columns: note.isFlat ? 2 : 1
        spacing: 16
        horizontalItemAlignment: Grid.AlignHCenter
        verticalItemAlignment: Grid.AlignVCenter
        visible: note.shown !== UILoadingNote.Waiting

        Paragraph {
            id: words
            width: note.isFlat && again.visible ? parent.room - again.width - 16 : parent.room
            horizontalAlignment: Text.AlignHCenter
            tone: Label.SoftInk
            text: {
                switch (note.shown) {
                case UILoadingNote.Failed:
                    return qsTrId("ActionNotCompleted");
                case UILoadingNote.Late:
                    return qsTrId("StillWaiting");
                default:
                    return note.nothing;
                }
            }
        }
        Button {
            id: again
            width: Math.min(parent.room, note.isFlat ? 130 : 180)
            height: note.isFlat ? 40 : 48
            visible: note.shown === UILoadingNote.Failed || note.shown === UILoadingNote.Late
            kind: ButtonControl.Plain
            text: qsTrId("TryAgainButton")
        }
    }
}
