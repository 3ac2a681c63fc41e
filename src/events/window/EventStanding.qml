import QtQuick
import Client.Events
import Client.Ui

UIEventStanding {
    id: row

    _name: name
    _points: points
    _rank: rank
    implicitWidth: 358
    implicitHeight: 26

    Label {
        id: name
        width: row.width * 0.42 - 8
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
    }
    Label {
        id: points
        x: row.width * 0.42
        width: row.width * 0.34 - 8
        tone: Label.Ready
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignRight
    }
    Label {
        id: rank
        x: row.width * 0.76
        width: row.width * 0.24
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignRight
    }
}
