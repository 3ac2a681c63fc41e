pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Ui

UIModalEventJumpToKingdom {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _kvkKingdomsHolder: kingdoms

    WindowFrame {
        id: frame
        anchors.centerIn: parent
        width: screen.width - 48
        height: column.height + 68
        onCloseClicked: screen.Close()

        Column {
            id: column
            x: 24
            y: 44
            width: frame.width - 48
            spacing: 8

            Paragraph {
                width: parent.width
                bottomPadding: 6
                text: qsTrId("EventKillKvKGoToForeignKingdomPopupText")
                horizontalAlignment: Text.AlignHCenter
            }
            RowRepeater {
                id: kingdoms
                delegate: Button {
                    width: column.width
                    kind: ButtonControl.Plain
                }
            }
        }
    }
}
