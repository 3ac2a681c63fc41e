#include "map/tiles/TileRewards.h"

void TileRewards::AddItem(int id) {
    if (const auto item = Game::m_Items.GetItem(id)) rewards_.push_back({{}, {}, item});
}

void TileRewards::Fill(RowRepeater &cells) {
    cells.Fill<UIDisplayAmountItem>(rewards_.size(), [this](UIDisplayAmountItem &cell, int i) {
        const Reward &reward = rewards_[static_cast<std::size_t>(i)];
        if (reward.item) return cell.SetData(*reward.item, 0);
        cell.SetItem({}, 0, reward.icon); // no name, which would be cut off in half of the languages
        cell.setAmount({});
        cell.SetTooltip(reward.title, {});
    });
}
