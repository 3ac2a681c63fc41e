import QtQuick
import Client.Account
import Client.Ui

UIComponentOptionsToggle {
    id: option

    _title: title
    _toggle: toggle
    implicitWidth: 386
    implicitHeight: 48

    Card {
        anchors.fill: parent
    }
    Label {
        id: title
        x: 14
        width: toggle.x - x - 8
        height: option.height
        fontSizeMode: Text.HorizontalFit
        minimumPixelSize: 12
        elide: Text.ElideRight
        horizontalAlignment: Text.AlignLeft
        verticalAlignment: Text.AlignVCenter
    }
    Switch {
        id: toggle
        x: option.width - width - 12
        y: 8
    }
}
