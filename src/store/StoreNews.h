// The events by which the store and VIP tell of changes. core/ChangeEvents.h says how to use them.
#pragma once
#include "platform/Event.h"
#include "platform/Json.h"

#ifndef CHANGE_EVENT
#define CHANGE_EVENT extern
#endif

namespace GameManager {

CHANGE_EVENT Event<> UpdateStorePacks, UpdateVipData, OnUpdateVipShop, OnRefreshConversionPath;
CHANGE_EVENT Event<Node> ShowChainPromoItems;

// Not in use: nobody here raises them, or nobody listens.
CHANGE_EVENT Event<> OnRefreshStorePacks, ForcedBuyButtonUpdate;

} // namespace GameManager

#undef CHANGE_EVENT
