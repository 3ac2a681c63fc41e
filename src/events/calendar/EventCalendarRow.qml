import QtQuick
import Client.Events
import Client.Ui

UIEventCalendarDurationRow {
    id: row

    _openEventButton: bar
    _eventIcon: icon
    _eventName: name

    readonly property real dayWidth: width / 7
    readonly property bool isNameInside: days > 2
    readonly property bool isNameBefore: !isNameInside && firstDay + days > 4

    implicitHeight: 48

    Rectangle {
        anchors.fill: parent
        color: Theme.softInk
        opacity: row.isDark ? 0.16 : 0.06
    }
    ButtonControl {
        id: bar
        x: row.firstDay * row.dayWidth + 2
        y: 5
        width: row.days * row.dayWidth - 4
        height: 38
        visible: row.days > 0
        text: name.text
    }
    SpriteImage {
        id: icon
        x: bar.x + (row.isNameInside ? 8 : (bar.width - width) / 2)
        y: 8
        width: 30
        height: 30
        visible: bar.visible
    }
    Label {
        id: name
        x: row.isNameInside ? icon.x + icon.width + 5 : row.isNameBefore ? 6 : bar.x + bar.width + 6
        y: 4
        width: (row.isNameInside ? bar.x + bar.width - 8 : row.isNameBefore ? bar.x - 4 : row.width - 4) - x
        height: 38
        visible: bar.visible
        tone: row.isNameInside && bar.kind !== ButtonControl.Gold ? Label.Light : Label.Ink
        edged: tone === Label.Light
        font.pixelSize: 15
        lineHeight: 0.85
        wrapMode: Text.WordWrap
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        elide: Text.ElideRight
        horizontalAlignment: row.isNameBefore ? Text.AlignRight : Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
}
