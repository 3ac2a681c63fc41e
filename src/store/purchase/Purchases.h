// Buying a pack, from the tap on its price to the notice that it has come. The servers give what is in it by
// themselves.
#pragma once
#include "platform/Event.h"
#include "store/StorePack.h"

class Button;

namespace GameManager {

void BuyPackage(const IAPStoreProduct &pack, Button *buyButton); // which may be null
void BuyPackage(const QString &packId, Button *buyButton);       // by the servers' id; says so when it is not on sale
void ShowIntentWarning(const IAPStoreProduct &pack);             // pays once more for it, if the player confirms
void BuyProductWithId(const QString &productId);                 // by the platform's name for it
// A tap on the button buys the pack. It is gray, and a tap tells why, where the platform's store doesn't sell it.
void SetBuyButton(Button *button, const QString &packId);
bool CanBuy(const IAPStoreProduct &pack); // says why not: another payment is under way, or the offer is over
void TellPurchasePending();               // it isn't paid for yet, or the servers still check it

// What follows a purchase that the servers have accepted, however it was paid for and however late: what it unlocks is
// the player's, who is told.
void TakeOverPurchase(const QString &packId);

// However it ended; true when the player has got that pack. Windows that sell packs or show what comes of them listen.
inline Event<const QString &, bool> PurchaseFinished;

} // namespace GameManager
