import Client.Items
import Client.Research
import Client.Ui

UIWindowHospital {
    id: panel

    _timerProgress: job
    _troops: troops
    _resources: resources
    _healButton: heal
    _healButtonTimeLabel: heal.priceLabel
    _instantHealButton: instant
    _instantHealCostLabel: instant.priceLabel
    implicitHeight: troops.y + troops.implicitHeight + resources.height + instant.height + 16

    TimerProgress {
        id: job
        width: panel.width
    }
    TroopChooser {
        id: troops
        y: job.visible ? job.height + 8 : 0
        width: panel.width
        height: resources.y - y - 8
        emptyText: job.visible ? qsTrId("HospitalInTreatment") : qsTrId("HospitalNoInjuredTroops")
    }
    ResourceNeedsRow {
        id: resources
        y: instant.y - height - 8
        width: panel.width
    }
    PriceButton {
        id: instant
        y: panel.height - height
        width: (panel.width - 8) / 2
        text: qsTrId("InstantHealTroopsButton")
        priceIcon: "gold"
    }
    PriceButton {
        id: heal
        x: instant.width + 8
        y: instant.y
        width: instant.width
        kind: ButtonControl.Green
        text: qsTrId("HealTroopsButton")
        priceIcon: "time"
    }
}
