import QtQuick
import Client.Events
import Client.Ui

UIEventPointsListing {
    id: row

    _requirement: requirement
    _points: points
    implicitWidth: 360
    implicitHeight: 56

    Card {
        anchors.fill: parent
    }
    Label {
        id: requirement
        x: 14
        width: points.x - x - 8
        height: row.height - 2
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        verticalAlignment: Text.AlignVCenter
    }
    Label {
        id: points
        x: row.width - width - 14
        width: 110
        height: row.height - 2
        tone: Label.Ready
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        horizontalAlignment: Text.AlignRight
        verticalAlignment: Text.AlignVCenter
    }
}
