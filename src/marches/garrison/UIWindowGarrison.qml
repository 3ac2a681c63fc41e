import Client.Marches
import Client.Ui

UIWindowGarrison {
    id: panel

    _reinforcementsStatusHelper: troops
    _joinButton: join
    implicitHeight: troops.implicitHeight + troops.anchors.bottomMargin

    ReinforcementsStatus {
        id: troops
        anchors.fill: parent
        anchors.bottomMargin: join.visible ? join.height + 16 : 0
    }
    Button {
        id: join
        anchors.horizontalCenter: parent.horizontalCenter
        y: panel.height - height - 8
        width: 240
        text: qsTrId("JoinAlliance")
    }
}
