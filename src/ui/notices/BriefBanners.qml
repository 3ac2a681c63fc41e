import QtQuick
import Client.Ui

Item {
    UIComponentCoordinatesNotification {
        anchors.fill: parent
        _banner: coordinates
        _label: coordinates.label
        BriefBanner { id: coordinates }
    }
    ErrorDisplay {
        anchors.fill: parent
        _banner: message
        _errorText: message.label
        BriefBanner { id: message }
    }
}
