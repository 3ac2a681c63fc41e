// Purchases in the platform's store. The servers check every receipt and deliver what was bought; only then is the
// purchase confirmed to the platform. If the connection is lost before that, the platform reports the purchase again,
// and it is checked after the buyer's next login.
#pragma once
#include "platform/PurchasingService.h"
#include "platform/Routine.h"

namespace Game {
extern std::vector<IAPProduct> GameProducts; // the products on sale in the platform's store
}

namespace MobileStore {

struct Outcome {
    bool purchaseSuccess = false;  // the player has paid
    bool isValid = false;          // the servers have accepted the purchase
    QString purchaseFailureReason; // "PurchaseFailureReason.UserCancelled"; empty on success
};
// Failures with their own message: the payment is pending, or the device has no store.
inline constexpr QLatin1StringView pending{"PurchaseFailureReason.ExistingPurchasePending"};
inline constexpr QLatin1StringView unavailable{"PurchaseFailureReason.PurchasingUnavailable"};
// Callers must not start another purchase before the last one has ended. If the platform doesn't answer within 5
// minutes, the purchase counts as pending.
Routine<Outcome> PurchaseProduct(QString productId);

void RequestProducts(); // requests prices and active subscriptions, again after a visit to the platform's store
bool IsIapStoreInitialized();
QString GetProductPrice(const QString &productId);          // "4.99"; empty for an unknown product
QString GetLocalizedProductPrice(const QString &productId); // "4,99 €"

struct SubscriptionState {
    bool isKnown = false, isActive = false, autoRenewing = false;
};
SubscriptionState PreviouslyPurchasedAutoRenewableSubscription(const QString &productId);

} // namespace MobileStore
