// Events for changes of the player's items. core/ChangeEvents.h describes how to use them.
#pragma once
#include "platform/Event.h"

class Item;

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> OnRefreshPlayerItems, OnRefreshActiveBoosts, OnBuyBlackMarketItem;
CHANGE_EVENT Event<bool> OnBuyUseItemAmountAction; // whether the servers have accepted it
CHANGE_EVENT Event<const std::vector<QString> &> OnRefreshPlayerItemsList;
CHANGE_EVENT Event<Item &> OnUseItem;

// Not in use: never raised, or without subscribers.
CHANGE_EVENT Event<> UpdatePlayerItemsViews;

} // namespace GameManager

#undef CHANGE_EVENT
