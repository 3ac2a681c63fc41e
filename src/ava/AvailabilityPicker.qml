pragma ComponentBehavior: Bound
import QtQuick
import Client.Ava
import Client.Ui

UIAvAUserAvailabilitySelector {
    id: picker

    _title: title
    _infoButton: info
    _selectorHolder: slots

    implicitWidth: 384
    implicitHeight: column.height + 20

    Card {
        width: picker.width
        height: picker.height

        Title {
            id: title
            x: 14
            y: 10
            width: parent.width - 64
            height: 30
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
            verticalAlignment: Text.AlignVCenter
        }
        RoundButton {
            id: info
            x: parent.width - width - 10
            y: 8
            width: 32
            height: 32
            icon: "info"
        }
        Column {
            id: column
            x: 14
            y: 42
            width: parent.width - 28
            bottomPadding: 30

            RowRepeater {
                id: slots
                TimeSlotRow {
                    width: column.width
                }
            }
            UtcClock {}
        }
    }
}
