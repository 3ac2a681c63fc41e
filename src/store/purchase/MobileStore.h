// What the game buys in the platform's store. The servers check every receipt and give the player what was bought; only
// then is the purchase confirmed to the platform. One that the servers have not accepted yet, because the connection
// was lost, is told again by the platform and checked again after the next login.
#pragma once
#include "platform/PurchasingService.h"
#include "platform/Routine.h"

namespace Game {
extern std::vector<IAPProduct> GameProducts; // what the platform's store sells
}

namespace MobileStore {

struct Outcome {
    bool purchaseSuccess = false;  // it was paid for
    bool isValid = false;          // and the servers have accepted it
    QString purchaseFailureReason; // "PurchaseFailureReason.UserCancelled"; empty on success
};
// Reasons that players are told: it isn't paid for yet, and no store answers on this device.
inline constexpr QLatin1StringView pending{"PurchaseFailureReason.ExistingPurchasePending"};
inline constexpr QLatin1StringView unavailable{"PurchaseFailureReason.PurchasingUnavailable"};
// One at a time. One that the platform doesn't answer for minutes counts as not paid for yet, and keeps nobody waiting.
Routine<Outcome> PurchaseProduct(QString productId);

void RequestProducts(); // what they cost, and which subscriptions run; again after a visit to the platform's store
bool IsIapStoreInitialized();
QString GetProductPrice(const QString &productId);          // 4.99; empty for a product that the platform doesn't know
QString GetLocalizedProductPrice(const QString &productId); // 4,99 €

struct SubscriptionState {
    bool isKnown = false, isActive = false, autoRenewing = false;
};
SubscriptionState PreviouslyPurchasedAutoRenewableSubscription(const QString &productId);

} // namespace MobileStore
