import Client.Alliances
import Client.Ui

UIViewCreateAlliance {
    id: view

    _allianceName: name
    _allianceAcronym: acronym
    _submitButton: submit

    ScrollArea {
        anchors.fill: parent
        spacing: 20

        CreateAllianceInput {
            id: name
            width: view.width
            inputType: UIComponentCreateAllianceInput.AllianceName
            title: qsTrId("ChooseAllianceName")
            description: qsTrId("CreateAllianceNameLimits")
            maximumLength: 20
        }
        CreateAllianceInput {
            id: acronym
            width: view.width
            inputType: UIComponentCreateAllianceInput.AllianceAcronym
            title: qsTrId("ChooseAllianceAcronym")
            description: qsTrId("CreateAllianceAcronymLimits")
            maximumLength: 4
        }
        Button {
            id: submit
            anchors.horizontalCenter: parent.horizontalCenter
            width: 240
            kind: ButtonControl.Green
            text: qsTrId("CreateAlliance")
        }
    }
}
