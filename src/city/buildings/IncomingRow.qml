import QtQuick
import Client.City
import Client.Ui

UIIncomingMarchListing {
    id: row

    _icon: icon
    _title: title
    _date: date
    _button: open

    implicitHeight: 64

    ButtonControl {
        id: open
        anchors.fill: parent
        frame: "card"
    }
    SpriteImage {
        id: icon
        x: 10
        y: 12
        width: 40
        height: 40
    }
    Label {
        id: title
        x: 60
        y: 8
        width: row.width - 116
        height: date.text ? 30 : 48
        font.pixelSize: 15
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        verticalAlignment: Text.AlignVCenter
    }
    Countdown {
        id: date
        tone: Label.SoftInk
        font.pixelSize: 14
        x: 60
        y: 40
    }
    SpriteImage {
        x: row.width - 40
        y: 21
        width: 22
        height: 22
        sprite: "next"
    }
}
