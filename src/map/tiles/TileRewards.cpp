#include "map/tiles/TileRewards.h"
#include "items/ItemsHandler.h"
#include "ui/notices/UITooltip.h"

void TileRewards::AddItem(int id) {
    if (const auto item = Game::m_Items.GetItem(id))
        rewards_.push_back({item->GetTitle(), item->GetIconSpriteName(), item->GetDescription(),
                            UIDisplayAmountItem::KindOf(item->itemData->Rarity)});
}

void TileRewards::Fill(RowRepeater &cells) {
    cells.Fill<UIDisplayAmountItem>(rewards_.size(), [this](UIDisplayAmountItem &cell, int i) {
        const Reward &reward = rewards_[static_cast<std::size_t>(i)];
        cell.setText(reward.title);
        cell.setIcon(reward.icon);
        cell.setKind(reward.kind);
        cell.SetButtonActions([&cell, reward] { UITooltip::Show(cell, reward.title, reward.description); });
    });
}
