// Reads the servers' rewards, and shows them in a window or in a notice.
#pragma once
#include "items/ItemModel.h"
#include "ui/notices/UIComponentNotification.h"

class FilledRows;

namespace ItemRewards {

std::vector<ItemModel> Read(Node items);
void Add(std::vector<ItemModel> &sum, const QString &id, std::uint64_t amount);
void Show(FilledRows &tiles, const std::vector<ItemModel> &rewards);           // as tiles
UIComponentNotification::Rewards Name(const std::vector<ItemModel> &rewards);  // 3 × Speed-Up (60 minutes)
UIComponentNotification::Rewards Count(const std::vector<ItemModel> &rewards); // 3 × 1 h, beside its picture
// Shows in a notice what the player has just received; none if there is nothing. Several rewards are in one row, with
// pictures instead of names. For a feat, the notice shines.
void ShowNotice(const std::vector<ItemModel> &rewards, const QString &title = {}, const QString &icon = "_empty",
                bool isFeat = false);

} // namespace ItemRewards
