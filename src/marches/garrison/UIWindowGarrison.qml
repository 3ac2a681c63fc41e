import Client.Marches
import Client.Ui

UIWindowGarrison {
    id: panel

    _reinforcementsStatusHelper: troops
    _joinButton: join
    implicitHeight: join.visible ? join.y + join.height + 8 : troops.implicitHeight

    ReinforcementsStatus {
        id: troops
        anchors.fill: parent
    }
    Button {
        id: join
        anchors.horizontalCenter: parent.horizontalCenter
        y: 128
        width: 240
        text: qsTrId("JoinAlliance")
    }
}
