// The store of a device that has none: it sells whatever it is asked for.
#include "platform/PurchasingService.h"

static const Subscription requests = PurchasingService::ProductsRequested.Subscribe(
    [](const QStringList &, const QStringList &) { PurchasingService::ProductsLoaded(); });
