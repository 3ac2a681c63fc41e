pragma ComponentBehavior: Bound
import Client.Store
import Client.Ui

UIPackListSection {
    id: section

    _packScroller: list
    _dailyRewards: rewards

    DailyRewards {
        id: rewards
        width: section.width
    }
    ScrollList {
        id: list
        y: rewards.visible ? rewards.height + 10 : 0
        width: section.width
        height: section.height - y
        spacing: 10
        delegate: StoreCard {
            width: list.width
            room: list.height
        }
    }
}
