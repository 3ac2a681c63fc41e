// Change events of the store and VIP. core/ChangeEvents.h explains how to use them.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateStorePacks, UpdateVipData, OnUpdateVipShop, OnRefreshConversionPath;
CHANGE_EVENT Event<Node> ShowChainPromoItems;

// Unused: never raised, or without subscribers.
CHANGE_EVENT Event<> OnRefreshStorePacks, ForcedBuyButtonUpdate;

} // namespace GameManager

#undef CHANGE_EVENT
