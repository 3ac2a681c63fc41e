// The platform's store, which sells packs for real money. Whoever connects to it subscribes.
#pragma once
#include "platform/Event.h"
#include <QStringList>

namespace PurchasingService {

inline bool isDistributionStore = false; // one that sells for several stores, and names its products in its own way
inline Event<const QStringList &, const QStringList &> ProductsRequested; // products and subscriptions to be sold
inline Event<> ProductsLoaded;                                            // the platform's store knows them

} // namespace PurchasingService
