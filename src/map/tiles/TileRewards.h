// The possible rewards of a tile, as cells that show details when tapped.
#pragma once
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/ScrollList.h"

class TileRewards {
  public:
    void Clear() { rewards_.clear(); }
    void Add(const QString &title, const QString &icon) { rewards_.push_back({title, icon, {}}); }
    void AddItem(int id); // ignores undefined items
    void Fill(RowRepeater &cells);

  private:
    struct Reward {
        QString title, icon;
        std::optional<Item> item;
    };
    std::vector<Reward> rewards_;
};
