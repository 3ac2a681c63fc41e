import QtQuick
import Client.Events
import Client.Ui

UIRankingsNote {
    id: note

    _waiting: waiting
    _none: none
    _againButton: again

    Spinner {
        id: waiting
        anchors.centerIn: parent
    }
    Column {
        id: none
        anchors.centerIn: parent
        width: note.width - 60
        spacing: 16
        visible: false

        Paragraph {
            width: parent.width
            horizontalAlignment: Text.AlignHCenter
            text: qsTrId("RankingsNone")
        }
        Button {
            id: again
            anchors.horizontalCenter: parent.horizontalCenter
            width: 180
            kind: ButtonControl.Plain
            text: qsTrId("TryAgainButton")
        }
    }
}
