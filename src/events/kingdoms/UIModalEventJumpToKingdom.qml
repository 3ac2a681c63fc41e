pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Ui

UIModalEventJumpToKingdom {
    id: screen

    cancelSelection: frame.closeButton
    _title: frame.titleLabel
    _kvkKingdomsHolder: kingdoms

    SheetFrame {
        id: frame
        width: screen.width - 48
        onCloseClicked: screen.Close()
        spacing: 8

        Paragraph {
            id: words
            width: parent.width
            bottomPadding: 6
            text: qsTrId("EventKillKvKGoToForeignKingdomPopupText")
            horizontalAlignment: Text.AlignHCenter
        }
        RowRepeater {
            id: kingdoms
            delegate: Button {
                width: words.width // here "frame" is a property of Button
                kind: ButtonControl.Plain
            }
        }
    }
}
