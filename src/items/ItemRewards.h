// Rewards as the servers write them, shown in a window or told in a notice.
#pragma once
#include "items/ItemModel.h"
#include "ui/notices/UIComponentNotification.h"

class FilledRows;

namespace ItemRewards {

std::vector<ItemModel> Read(Node items);
// As tiles. What this game doesn't know is left out.
void Show(FilledRows &tiles, const std::vector<ItemModel> &rewards);
UIComponentNotification::Rewards Name(const std::vector<ItemModel> &rewards); // 3 × Speed-Up (60 minutes)
// In a notice, what the player has just got; nothing is no news. Several are told by their pictures, in one row.
void Tell(const std::vector<ItemModel> &rewards, const QString &title = {}, const QString &icon = "_empty");

} // namespace ItemRewards
