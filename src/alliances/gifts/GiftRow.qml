import QtQuick
import Client.Alliances
import Client.Items
import Client.Ui

UIComponentAllianceGift {
    id: row

    _icon: icon
    _title: title
    _buyer: buyer
    _status: status
    _timeLeft: time
    _unavailableOverlay: veil
    _actionButton: action
    implicitHeight: 88

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: icon
        x: 8
        y: 8
        width: 72
        height: 72
    }
    Label {
        id: title
        x: 90
        y: 10
        width: action.x - x - 8
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
    }
    Caption {
        id: buyer
        x: 90
        y: 34
        width: title.width
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
    }
    Caption {
        id: status
        x: 90
        y: 56
        width: Math.min(implicitWidth, title.width)
        elide: Text.ElideRight
    }
    Countdown {
        id: time
        x: status.x + status.width + 4
        y: 56
        tone: Label.Ready
        font.pixelSize: status.font.pixelSize
    }
    Rectangle {
        id: veil
        anchors.fill: parent
        anchors.margins: 3
        color: Theme.softLight
        opacity: 0.35
        radius: 6
    }
    Button {
        id: action
        x: row.width - width - 10
        y: (row.height - height) / 2
        width: 104
    }
}
