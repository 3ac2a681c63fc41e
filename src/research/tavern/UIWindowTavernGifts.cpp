#include "research/tavern/UIWindowTavernGifts.h"
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "items/UIWindowRewards.h"
#include "ui/framework/ScreenManager.h"

static const ScreenAsset asset("Modal - Tavern Gifts", "Client/Research/UIWindowTavernGifts.qml");

void UIWindowTavernGifts::Awake() {
    _collectButton->SetButtonActions([this] { ScreenManager::Instance()->Hide(this); });
}

void UIWindowTavernGifts::SetupRewards(const std::vector<ItemModel> &rewards, bool showTavernOnHide) {
    ShowTavernOnHide = showTavernOnHide;
    std::vector<std::pair<Item, std::int64_t>> gifts;
    for (const ItemModel &reward : rewards)
        if (auto item = Game::m_Items.GetItem(reward.Id.toInt()))
            gifts.emplace_back(std::move(*item), static_cast<std::int64_t>(reward.Amount));
    _rewardsScrollRect->Fill<UIDisplayAmountItem>(gifts.size(), [gifts](UIDisplayAmountItem &tile, int i) {
        const auto &[item, amount] = gifts[static_cast<std::size_t>(i)];
        tile.SetData(item, amount);
    });
    _rewardsScrollRect->positionViewAtBeginning();
}

void UIWindowTavernGifts::OnHide() {
    if (ShowTavernOnHide) GameManager::OnHideTavernRewards();
}

#include "moc_UIWindowTavernGifts.cpp"
