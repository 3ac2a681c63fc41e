// The events by which the player's items tell of changes. core/ChangeEvents.h says how to use them.
#pragma once
#include "platform/Event.h"

class Item;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnRefreshPlayerItems, OnRefreshActiveBoosts, OnBuyBlackMarketItem;
CHANGE_EVENT Event<bool> OnBuyUseItemAmountAction; // whether the servers have agreed
CHANGE_EVENT Event<const std::vector<QString> &> OnRefreshPlayerItemsList;
CHANGE_EVENT Event<Item &> OnUseItem;

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<> UpdatePlayerItemsViews;

} // namespace GameManager

#undef CHANGE_EVENT
