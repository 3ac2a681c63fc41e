// What a tile may give, as cells that say more when they are tapped.
#pragma once
#include "items/ItemsHandler.h"
#include "items/UIDisplayAmountItem.h"
#include "ui/controls/ScrollList.h"

class TileRewards {
  public:
    void Clear() { rewards_.clear(); }
    void Add(const QString &title, const QString &icon) { rewards_.push_back({title, icon, {}}); }
    void AddItem(int id); // nothing for one that is not defined
    void Fill(RowRepeater &cells);

  private:
    struct Reward {
        QString title, icon;
        std::optional<Item> item;
    };
    std::vector<Reward> rewards_;
};
