import QtQuick
import Client.Events
import Client.Ui

UIUnlockEvent {
    id: offer

    _titleLabel: title
    _descriptionLabel: description
    _unlockButton: unlock
    _priceLabel: unlock.priceLabel
    implicitHeight: Math.max(92, description.y + description.height + 12)

    Card {
        anchors.fill: parent
    }
    SpriteImage {
        x: 12
        y: (offer.height - height) / 2
        width: 54
        height: 54
        sprite: "eventBattlePass"
    }
    Label {
        id: title
        x: 74
        y: 10
        width: unlock.x - x - 8
        tone: Label.Ready
        wrapMode: Text.WordWrap
    }
    Label {
        id: description
        x: 74
        y: title.y + title.height + 2
        width: unlock.x - x - 8
        tone: Label.SoftInk
        font.pixelSize: 14
        wrapMode: Text.WordWrap
    }
    PriceButton {
        id: unlock
        x: offer.width - width - 12
        y: (offer.height - height) / 2
        width: 124
        text: qsTrId("UnlockButton")
        priceIcon: offer.isForGold ? "gold" : ""
    }
}
