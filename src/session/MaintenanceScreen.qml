import QtQuick
import Client.Session
import Client.Ui

MaintenanceScreen {
    _date: date
    _newsButton: news

    anchors.fill: parent
    z: 0.5 // above the sign-in and ban screens
    visible: false

    Notice {
        anchors.fill: parent
        icon: "build_icon"
        title: qsTrId("ScreenMaintenanceTitle")
        text: qsTrId("ScreenMaintenanceText")

        Caption {
            id: date
            anchors.horizontalCenter: parent.horizontalCenter
        }
        Button {
            id: news
            anchors.horizontalCenter: parent.horizontalCenter
            text: qsTrId("ScreenMaintenanceNews")
        }
    }
}
