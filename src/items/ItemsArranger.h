// Chooses how many of which items to use, or to buy, so that together they give a wanted amount: not much more than
// that, and in few pieces.
#pragma once
#include "items/ItemsHandler.h"

class ItemsArranger {
  public:
    struct Step {
        int ItemId;
        std::int64_t AmountUsed;
        bool operator==(const Step &) const = default;
    };
    struct Arrangement {
        std::vector<Step> Steps; // by item id
        std::int64_t TotalQuantity = 0, TotalPrice = 0;
    };

    // For use there are as many of each item as the player owns; for sale there are any number at their price.
    ItemsArranger() = default;
    ItemsArranger(std::vector<Item> items, bool isBuy);

    // As near to the amount as the items, or the gold, allow. Nothing when there are none.
    Arrangement GetArrangement(std::int64_t wantedQuantity, std::int64_t gold = 0) const;

  private:
    std::vector<Item> items_; // the largest first
    bool isBuy_ = false;
};
