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
        x: 3
        y: 2
        width: head.width - 6
        font.bold: true
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 9
        horizontalAlignment: Text.AlignHCenter
    }
    Caption {
        id: date
        width: head.width
        y: 22
        horizontalAlignment: Text.AlignHCenter
    }
}
