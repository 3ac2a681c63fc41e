// The platform's store, which sells packs for real money. A platform back end subscribes to the requests and raises the
// results, on the main thread.
#pragma once
#include "platform/Event.h"
#include <QStringList>

struct IAPProduct {
    QString productId;
    QString title, description, price; // in the player's language and currency
    QString currencyCode;              // "EUR"
    double amount = 0;                 // the price as a number
    QString receipt;                   // only for a subscription that the player has
};

namespace PurchasingService {

inline bool isDistributionStore = false; // a store that distributes to several others, with its own product ids

inline Event<const QStringList &, const QStringList &> ProductsRequested; // ids of products and of subscriptions
// The product and its buyer, whom the receipt will name.
inline Event<const QString &, const QString &> PurchaseRequested;
// It was delivered, or cancelled before that. The back end consumes it, so that it can be bought again, or acknowledges
// a subscription, and repeats this if the store can't be reached.
inline Event<const QString &> PurchaseConfirmed;
inline Event<> PendingRequested; // raise Purchased again for everything paid but not confirmed

inline Event<const std::vector<IAPProduct> &> ProductsLoaded; // only those that are for sale
inline Event<const QString &> LoadingFailed;                  // the reason; the game asks again after its next login
// Paid for. The platform repeats this from time to time until the purchase is confirmed. The receipt is JSON, and so is
// its payload: {"Store":"GooglePlay","Payload":"{\"json\":\"…\",\"signature\":\"…\"}","Buyer":"…"}. Its "json" is the
// purchase exactly as Google Play has signed it.
inline Event<const QString &, const QString &> Purchased; // product and receipt
// Product and reason: "UserCancelled", "PurchasingUnavailable", or "ExistingPurchasePending" if an earlier one isn't
// confirmed yet. Others only count as failures.
inline Event<const QString &, const QString &> PurchaseFailed;
// Not paid for yet: paying cash in a shop or a parent's approval may take days. Purchased follows then.
inline Event<const QString &> PurchasePending;

} // namespace PurchasingService

// A stand-in for the platform's store in development builds. No money is involved, but everything else works as on a
// phone: it asks for confirmation, issues receipts and remembers unconfirmed purchases. It takes a product's price, in
// cents, from the end of the product's id.
namespace PracticeStore {

// The callback receives whether the player confirms. Without subscribers every purchase succeeds.
inline Event<const IAPProduct &, const std::function<void(bool)> &> ConfirmationRequested;

} // namespace PracticeStore
