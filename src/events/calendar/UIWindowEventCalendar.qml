pragma ComponentBehavior: Bound
import QtQuick
import Client.Events
import Client.Ui

UIWindowEventCalendar {
    id: screen

    cancelSelection: frame.closeButton
    _datesHolder: heads
    _rows: rows
    _note: note

    PageFrame {
        id: frame
        title: qsTrId("EventCalendarTitle")
        onCloseClicked: screen.Close()

        Paragraph {
            id: description
            x: 24
            y: 36
            width: frame.width - 48
            text: qsTrId("EventCalendarDescription")
            horizontalAlignment: Text.AlignHCenter
        }
        Rectangle { // today
            x: rows.x + rows.width * 2 / 7
            y: days.y
            width: rows.width / 7
            height: rows.y + rows.height - y
            color: Theme.gold
            opacity: 0.4
            radius: 6
        }
        Row {
            id: days
            x: 20
            y: description.y + description.height + 8

            RowRepeater {
                id: heads
                delegate: EventCalendarDay {
                    width: rows.width / 7
                }
            }
        }
        ScrollList {
            id: rows
            x: 20
            y: days.y + 44
            width: frame.width - 40
            height: disclaimer.y - 8 - y
            spacing: 0
            delegate: EventCalendarRow {}
        }
        LoadingNote {
            id: note
            anchors.fill: rows
            nothing: qsTrId("EventsNone")
        }
        Caption {
            id: disclaimer
            x: 24
            y: frame.height - height - 18
            width: frame.width - 48
            text: qsTrId("EventCalendarDisclaimer")
            wrapMode: Text.Wrap
            horizontalAlignment: Text.AlignHCenter
        }
    }
}
