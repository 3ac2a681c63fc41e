import QtQuick
import Client.Events
import Client.Ui

UIEventCalendarListing {
    id: entry

    _button: button
    implicitHeight: 72

    ButtonControl {
        id: button
        width: entry.width
        height: 66
        frame: "card"
        text: title.text

        SpriteImage {
            x: 10
            y: 9
            width: 46
            height: 46
            sprite: "loginEvent"
        }
        Label {
            id: title
            x: 66
            y: 8
            width: arrow.x - x - 8
            text: qsTrId("EventCalendarTitle")
            fontSizeMode: Text.HorizontalFit
            minimumPixelSize: 13
            elide: Text.ElideRight
            horizontalAlignment: Text.AlignLeft
        }
        Caption {
            x: 66
            y: 29
            width: title.width
            height: 30
            text: qsTrId("EventCalendarDescription")
            wrapMode: Text.Wrap
            fontSizeMode: Text.Fit
            minimumPixelSize: 11
            lineHeight: 0.9
            horizontalAlignment: Text.AlignLeft
            verticalAlignment: Text.AlignVCenter
        }
        SpriteImage {
            id: arrow
            x: button.width - width - 12
            y: 21
            width: 22
            height: 22
            sprite: "next"
        }
    }
}
