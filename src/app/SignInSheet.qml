import Client.App
import Client.Ui

SignInSheet {
    _service: people.titleLabel
    _firstPerson: robin
    _secondPerson: mika
    _cancelButton: nobody

    anchors.fill: parent
    visible: false

    Notice {
        id: people
        anchors.fill: parent

        Button {
            id: robin
            width: parent.width
            kind: ButtonControl.Blue
            text: "Robin Ashford"
        }
        Button {
            id: mika
            width: parent.width
            kind: ButtonControl.Blue
            text: "Mika Waldner"
        }
        Button {
            id: nobody
            width: parent.width
            kind: ButtonControl.Plain
            text: qsTrId("Cancel")
        }
    }
}
