// Change events of the store and VIP. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

namespace GameManager {

inline Event<> UpdateStorePacks, UpdateVipData, OnUpdateVipShop, OnRefreshConversionPath;
inline Event<> StoreNewsSeen; // the player has looked at a tab of the store, so its notifications may be gone
inline Event<Node> ShowChainPromoItems;

// Unused: never raised, or without subscribers.
inline Event<> OnRefreshStorePacks, ForcedBuyButtonUpdate;

} // namespace GameManager
