import Client.Messaging
import Client.Ui

UIReportNextSteps {
    id: steps

    _healButton: heal
    _freeButton: free

    implicitWidth: 360
    implicitHeight: heal.visible || free.visible ? 48 : 0

    Button {
        id: heal
        width: free.visible ? (steps.width - 8) / 2 : steps.width
        kind: ButtonControl.Green
        icon: "heal_icon"
        text: qsTrId("HealWoundedButton")
    }
    Button {
        id: free
        x: steps.width - width
        width: heal.visible ? (steps.width - 8) / 2 : steps.width
        kind: ButtonControl.Green
        icon: "prison_icon"
        text: qsTrId("FreePrisonersButton")
    }
}
