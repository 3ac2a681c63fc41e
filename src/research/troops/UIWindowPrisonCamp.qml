import QtQuick
import Client.Items
import Client.Research
import Client.Ui

UIWindowPrisonCamp {
    id: panel

    _timerProgress: job
    _troops: troops
    _liberateTimeText: duration.label
    _liberateItemsCount: passes.label
    _instantLiberateItemsCount: pardons.label
    _liberateButton: liberate
    _liberateButtonText: liberate.priceLabel
    _instantLiberateButton: instant
    _instantLiberateButtonText: instant.priceLabel
    implicitHeight: troops.y + troops.implicitHeight + 40 + liberate.height

    component Owned: Row {
        readonly property Label label: label
        property alias icon: icon.sprite

        spacing: 4

        SpriteImage {
            id: icon
            width: 28
            height: 28
        }
        Label {
            id: label
            height: 28
            verticalAlignment: Text.AlignVCenter
        }
    }

    TimerProgress {
        id: job
        width: panel.width
    }
    TroopChooser {
        id: troops
        y: job.visible ? job.height + 8 : 0
        width: panel.width
        height: liberate.y - 40 - y
        emptyText: qsTrId("PrisonCampNoTroops")
    }
    Owned {
        id: pardons
        y: liberate.y - 34
        icon: "prison-camp-instant-release"
    }
    Owned {
        id: passes
        x: liberate.x
        y: liberate.y - 34
        icon: "prison-camp-release"
    }
    Owned {
        id: duration
        x: panel.width - width
        y: liberate.y - 34
        icon: "time"
    }
    PriceButton {
        id: instant
        y: liberate.y
        width: liberate.width
        kind: ButtonControl.Plain
        text: qsTrId("InstantLiberateTroopsButton")
        priceIcon: "prison-camp-instant-release"
    }
    PriceButton {
        id: liberate
        x: width + 8
        y: panel.height - height
        width: (panel.width - 8) / 2
        kind: ButtonControl.Green
        text: qsTrId("LiberateTroopsButton")
        priceIcon: "prison-camp-release"
    }
}
