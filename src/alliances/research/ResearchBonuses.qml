import Client.Alliances
import Client.Ui

UIComponentAllianceResearchBonuses {
    id: panel

    _levels: header
    _infoButton: info
    _bonus: bonus

    implicitHeight: card.y + card.height

    ListHeader {
        id: header
        width: panel.width
    }
    RoundButton {
        id: info
        x: panel.width - width - 6
        y: 3
        width: 32
        height: 32
        icon: "info"
    }
    Card {
        id: card
        y: header.height + 6
        width: panel.width
        height: 44

        BonusRow {
            id: bonus
            y: 4
            width: parent.width
        }
    }
}
