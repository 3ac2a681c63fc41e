import QtQuick
import Client.Events
import Client.Ui

UIEventCalendarDate {
    id: head

    _dayText: day
    _dateText: date
    implicitHeight: 42

    Label {
        id: day
        width: head.width
        y: 2
        font.bold: true
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignHCenter
    }
    Caption {
        id: date
        width: head.width
        y: 22
        horizontalAlignment: Text.AlignHCenter
    }
}
