import Client.Marches

UIWindowGarrison {
    id: panel

    _reinforcementsStatusHelper: troops

    ReinforcementsStatus {
        id: troops
        anchors.fill: parent
    }
}
