// Buying a pack, from the tap on its price to the notice of success. The servers deliver the contents by themselves.
#pragma once
#include "net/Response.h"
#include "platform/Event.h"
#include "platform/Routine.h"
#include "store/StorePack.h"

class Button;

namespace GameManager {

void BuyPackage(const IAPStoreProduct &pack, Button *buyButton); // `buyButton` may be null
void BuyPackage(const QString &packId, Button *buyButton);       // by the servers' id; reports if it isn't on sale
// Warns of a double payment, and pays if the player confirms; not in use.
void ShowIntentWarning(const IAPStoreProduct &pack);
void BuyProductWithId(const QString &productId); // by the platform store's id; not in use
// Makes the button buy the pack, and wait during the payment. If the platform's store doesn't sell it, the button is
// gray and a tap explains why.
void SetBuyButton(Button *button, const QString &packId);
// Takes a token of the pack's price from the player's items.
Routine<Response> PayWithToken(QString packId);
bool CanBuy(const IAPStoreProduct &pack); // if not, tells why: another payment is running, or the offer is over
bool IsBuying();                          // a payment is running, during which its offer may be hidden
void ShowPurchasePending();               // the payment is pending, or the servers are still checking it

// Called for every purchase that the servers have accepted, even if late: unlocks what belongs to it and informs the
// player.
void CompletePurchase(const QString &packId);

// Raised after a purchase, with the pack's id and whether the player got it. Windows that show packs subscribe.
inline Event<const QString &, bool> PurchaseFinished;

} // namespace GameManager
