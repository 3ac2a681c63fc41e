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
    _unavailableOverlay: veil
    _actionButton: action
    implicitHeight: 96

    Card {
        anchors.fill: parent
    }
    ItemTile {
        id: icon
        x: 8
        y: 12
        width: 72
        height: 72
    }
    Label {
        id: title
        x: 88
        y: 10
        width: action.x - x - 6
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
    }
    Caption {
        id: buyer
        x: 88
        y: 34
        width: title.width
        height: 34
        wrapMode: Text.WordWrap
        lineHeight: 0.85
        fontSizeMode: Text.Fit
        minimumPixelSize: 11
        elide: Text.ElideRight
        verticalAlignment: Text.AlignVCenter
    }
    Countdown {
        id: status
        z: 1
        x: 88
        y: 68
        width: title.width
        markup: true
        font.pixelSize: buyer.font.pixelSize
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 11
        elide: Text.ElideRight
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
        x: row.width - width - 8
        y: (row.height - height) / 2
        width: 96
        sound: kind === ButtonControl.Green ? ButtonControl.Reward : ButtonControl.Tap
    }
}
