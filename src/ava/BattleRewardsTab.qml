import Client.Ava
import Client.Ui

UIAvARewardsTabContent {
    id: tab

    _alliance: alliance
    _player: player
    _participation: participation

    ScrollArea {
        id: area
        anchors.fill: parent

        BattlePrizeTrack {
            id: alliance
            width: area.width
        }
        BattlePrizeTrack {
            id: player
            width: area.width
        }
        BattlePrizeTrack {
            id: participation
            width: area.width
        }
    }
}
