import QtQuick
import Client.Marches
import Client.Ui

UIModalReinforceStatus {
    id: screen

    cancelSelection: frame.closeButton
    hideCurrent: false
    _ally: ally
    _slider: room
    _errorMessage: refusal
    _note: note
    _reinforce: reinforce
    _cancel: cancel

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 24
        height: 220
        title: qsTrId("ReinforceWindowTitle")
        onCloseClicked: screen.Close()

        Label {
            id: ally
            x: 24
            y: 44
            width: room.width
            elide: Text.ElideRight
            visible: room.visible
        }
        ProgressBar {
            id: room
            x: 24
            y: 74
            width: frame.width - 48
            height: 28
            visible: note.shown === UILoadingNote.Content && refusal.text === ""
        }
        Paragraph {
            id: refusal
            x: 24
            y: 44
            width: frame.width - 48
            horizontalAlignment: Text.AlignHCenter
        }
        LoadingNote {
            id: note
            x: 24
            y: 34
            width: frame.width - 48
            height: cancel.y - y - 4
        }
        Button {
            id: cancel
            x: 24
            y: 138
            width: (frame.width - 56) / 2
            kind: ButtonControl.Plain
            text: qsTrId("Cancel")
        }
        Button {
            id: reinforce
            x: cancel.x + cancel.width + 8
            y: 138
            width: cancel.width
            text: qsTrId("Reinforce")
        }
    }
}
