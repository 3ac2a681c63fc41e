// Chooses which items to use or buy, and how many, to get a wanted amount: for as little gold as possible, and
// otherwise with little excess and few items.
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
        std::vector<Step> Steps; // sorted by item id
        std::int64_t TotalQuantity = 0, TotalPrice = 0;
    };

    // If isBuy is true, any number of each item is available at its price; otherwise as many as the player owns.
    ItemsArranger() = default;
    ItemsArranger(std::vector<Item> items, bool isBuy);

    // As close to the amount as the items or the gold allow. Empty without items.
    Arrangement GetArrangement(std::int64_t wantedQuantity, std::int64_t gold = 0) const;

  private:
    std::vector<Item> items_; // the largest first
    bool isBuy_ = false;
};
