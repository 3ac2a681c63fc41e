// Events for changes of the player's items. core/ChangeEvents.h describes how to use them.
#pragma once
#include "platform/Event.h"

class Item;

namespace GameManager {

inline Event<> OnRefreshPlayerItems, OnRefreshActiveBoosts, OnBuyBlackMarketItem;
inline Event<bool> OnBuyUseItemAmountAction; // whether the servers have accepted it
inline Event<const std::vector<QString> &> OnRefreshPlayerItemsList;
inline Event<Item &> OnUseItem;
// The player has closed the window of rewards (ItemDoors::ShowRewards).
inline Event<> OnHideChapterRewardPopup; // the chapter book continues
inline Event<> OnHideTavernRewards;      // the tavern updates its keys

// Not in use: never raised, or without subscribers.
inline Event<> UpdatePlayerItemsViews;

} // namespace GameManager
