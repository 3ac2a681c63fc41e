import Client.Research
import Client.Ui

UITroopOrder {
    id: order

    _slider: amount
    _resources: resources
    _trainButton: train
    _trainTime: train.priceLabel
    _instantTrainButton: instant
    _instantTrainCost: instant.priceLabel
    implicitWidth: 386
    implicitHeight: 168

    AmountPicker {
        id: amount
        width: order.width
    }
    ResourceNeedsRow {
        id: resources
        y: 56
        width: order.width
    }
    PriceButton {
        id: instant
        y: 108
        width: (order.width - 8) / 2
        priceIcon: "gold"
    }
    PriceButton {
        id: train
        x: instant.width + 8
        y: 108
        width: instant.width
        kind: ButtonControl.Green
        sound: ButtonControl.TroopTraining
        priceIcon: "time"
    }
}
