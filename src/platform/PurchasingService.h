// The platform's store, which sells packs for real money: what the game asks of it, and what it tells. Whoever connects
// to it subscribes to the first and raises the second, on the main thread.
#pragma once
#include "platform/Event.h"
#include <QStringList>

struct IAPProduct {
    QString productId;
    QString title, description, price; // in the player's language and currency
    QString currencyCode;              // "EUR"
    double amount = 0;                 // the price as a number
    QString receipt;                   // of a subscription that the player has
};

namespace PurchasingService {

inline bool isDistributionStore = false; // one that sells for several stores, and names its products in its own way

inline Event<const QStringList &, const QStringList &> ProductsRequested; // products and subscriptions to be sold
inline Event<const QString &> PurchaseRequested;
inline Event<const QString &> PurchaseConfirmed; // the player has got what was paid for
inline Event<> PendingRequested;                 // what was paid for and never confirmed, once more

inline Event<const std::vector<IAPProduct> &> ProductsLoaded; // those that are for sale
inline Event<const QString &> LoadingFailed;                  // the reason
// Paid for. The platform tells it again, now and then, until the purchase is confirmed.
inline Event<const QString &, const QString &> Purchased;      // product and receipt
inline Event<const QString &, const QString &> PurchaseFailed; // product and reason: "UserCancelled"
// Not paid for yet, but in some days perhaps, at a counter or by a parent: then it is told as Purchased.
inline Event<const QString &> PurchasePending;

} // namespace PurchasingService

// The store of a device that has none. Nobody pays, but all else is as on a phone: it asks at the counter, writes
// receipts and remembers what was never confirmed. A product's price stands at the end of its name, in cents.
namespace PracticeStore {

// The answer is whether the player buys. Where nobody stands at the counter, whatever is asked for is bought.
inline Event<const IAPProduct &, const std::function<void(bool)> &> AskedAtCounter;

} // namespace PracticeStore
