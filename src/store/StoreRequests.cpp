#include "store/StoreRequests.h"

namespace RequestManager {

static constexpr const char *validate = "city.paymentsHandler.validateTransaction";

Routine<Response> ValidateUDPTransaction(const QString &productId, const QString &orderQueryToken,
                                         const QString &orderId, const QString &specialStore) {
    return Command(validate, {{"orderQueryToken", ToWire(orderQueryToken)},
                              {"orderId", ToWire(orderId)},
                              {"specialStore", ToWire(specialStore)},
                              {"productId", ToWire(productId)}});
}

Routine<Response> ValidateFacebookTransaction(const QString &paymentId, const QString &productPrice) {
    QString price = "", currency = "";
    for (const QChar character : productPrice)
        (character.isDigit() || character == '.' ? price : currency) += character;
    return Command(validate, {{"paymentId", ToWire(paymentId)},
                              {"price", price.toStdString()},
                              {"currencyCode", currency.trimmed().toStdString()}});
}

Routine<Response> ValidateTransaction(int packId) {
    return Command(validate, {{"productId", packId}, {"specialStore", "packGameToken"}});
}

Routine<Response> PurchaseAllianceStoreItem(const QString &id, uint amount) {
    return Command("city.storeItemsHandler.purchaseItem",
                   {{"id", ToWire(id)}, {"amount", std::to_string(amount)}, {"store", "alliance"}});
}

Routine<Response> PurchaseVipShopItem(uint position, uint itemId, uint amount, const QString &listKey) {
    json::object body{{"position", position}, {"itemId", itemId}};
    if (amount) body["amount"] = amount;
    if (listKey != "default") body["list"] = ToWire(listKey);
    return Command("city.vipShopHandler.buy", std::move(body));
}

} // namespace RequestManager
