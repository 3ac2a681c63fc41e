// Commands for purchases: packs for money, the shops, subscriptions, VIP and coupons.
#pragma once
#include "net/RequestManager.h"

namespace RequestManager {

inline constexpr Operation AddPaymentIntent("city.paymentsHandler.addIntent", Text("packId"));
inline constexpr Operation CancelPaymentIntent("city.paymentsHandler.cancelIntent", Text("packId"));

// These send a store's receipt to the servers, which check it and credit the purchase.
inline constexpr Operation ValidateAndroidTransaction("city.paymentsHandler.validateTransaction", Text("purchaseData"),
                                                      Text("signature"), Text("price"), Text("currencyCode"),
                                                      Text("productId"));
inline constexpr Operation ValidateIOSTransaction("city.paymentsHandler.validateTransaction", Text("receipt"),
                                                  Text("price"), Text("currencyCode"), Text("productId"));
Routine<Response> ValidateUDPTransaction(const QString &productId, const QString &orderQueryToken,
                                         const QString &orderId, const QString &specialStore);
Routine<Response> ValidateFacebookTransaction(const QString &paymentId, const QString &productPrice); // "4.99 EUR"
Routine<Response> ValidateTransaction(int packId); // paid with game tokens

inline constexpr Operation CollectGrowthFundPrize("city.paymentsHandler.collectGrowthFund", Number<uint>("level"));
inline constexpr Operation ICollectGrowthFundPrize = CollectGrowthFundPrize;
inline constexpr Operation CollectMonsterGrowthFundPrize("city.paymentsHandler.collectMonsterGrowthFund",
                                                         Number<uint>("level"));
inline constexpr Operation ICollectMonsterGrowthFundPrize = CollectMonsterGrowthFundPrize;
inline constexpr Operation ICollectConversionPathRewards("city.paymentsHandler.collectConversionPathRewards");
// The pack's id is a number in some callers and a text in others.
inline constexpr Overloads
    CollectDailySubscription(Operation("city.cityHandler.collectDailySubscription", Number<int>("packId")),
                             Operation("city.cityHandler.collectDailySubscription", Text("packId")));
inline constexpr Operation BuyForAFriendPack("city.cityHandler.manageBuyForAFriendPack", Number<uint>("threadId"),
                                             Text("action")); // "accept" or "reject"
inline constexpr Operation MarkPromoPackAsSeen("city.storeHandler.markAsSeen", Number<int>("packId"));
inline constexpr Operation GetWebShopToken("city.qornTokenHandler.refresh");
inline constexpr Operation ValidateCoupon("city.couponsHandler.validate", Text("code"));
inline constexpr Operation ConsumeCoupon = ValidateCoupon;

inline constexpr Operation PurchaseItem("city.storeItemsHandler.purchaseItem", Text("id"), Number<uint>("amount"));
Routine<Response> PurchaseAllianceStoreItem(const QString &id, uint amount);
inline constexpr Operation PurchaseArenaTicket("city.storeItemsHandler.purchaseItem", Text("id"));

inline constexpr Query RequestNewBlackMarketItem("city.blackMarketHandler.init");
inline constexpr Operation PurchaseBlackMarketItem("city.blackMarketHandler.purchaseItem", Number<int>("itemId"),
                                                   Number<int>("price"), Text("position"), Number<int>("currency"));
inline constexpr Operation RefreshBlackMarketItem("city.blackMarketHandler.refresh", Number<int>("count"));

Routine<Response> PurchaseVipShopItem(uint position, uint itemId, uint amount,
                                      const QString &listKey); // "default": the usual list
inline constexpr Operation CollectVipPoints("city.cityHandler.collectVipPoints", Number<uint>("todaysPoints"),
                                            Number<uint>("daysInARow"));
inline constexpr Operation CollectVipChest("city.cityHandler.collectVipChest");
inline constexpr Operation CollectSecretGift("city.cityHandler.collectSecretGift");
inline constexpr Operation CollectTavernChest("city.lootCratesHandler.collect",
                                              Number<int>("type")); // 1 secret, 2 mystery

} // namespace RequestManager
