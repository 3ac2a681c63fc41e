// Not part of releases, which need a real store to sell anything.
#include "platform/PurchasingService.h"
#include "platform/Json.h"
#include "platform/Preferences.h"
#include <QLocale>
#include <QUuid>
#include <algorithm>

namespace {

std::vector<IAPProduct> products;

// The receipts of unconfirmed purchases, by product. They survive a restart, as in a real store.
constexpr char unconfirmed[] = "practiceStoreUnconfirmed";

json::object Unconfirmed() {
    const JsonPtr receipts = ParseJson(Preferences::Plain().GetText(unconfirmed).toStdString());
    return Node(receipts).Members();
}

void Keep(const json::object &receipts) {
    Preferences::Plain().Set(unconfirmed, QString::fromStdString(ToText(receipts)));
}

IAPProduct Offer(const QString &id) {
    constexpr int usual = 499;
    const int cents = id.section('.', -1).toInt();
    QLocale locale = QLocale::system();
    if (locale.currencySymbol(QLocale::CurrencyIsoCode).isEmpty())
        locale = QLocale(QLocale::English, QLocale::UnitedStates);
    IAPProduct product;
    product.productId = id;
    product.currencyCode = locale.currencySymbol(QLocale::CurrencyIsoCode);
    product.amount = (cents > 0 ? cents : usual) / 100.;
    product.price = locale.toCurrencyString(product.amount);
    return product;
}

std::string WriteReceipt(const QString &id, const QString &buyer) {
    const std::string product = id.toStdString(),
                      token = QUuid::createUuid().toString(QUuid::WithoutBraces).toStdString();
    const json::object purchase{{"productId", product}, {"purchaseToken", token}, {"autoRenewing", "true"}};
    const json::object payload{{"json", ToText(purchase)}, {"signature", "practice"}};
    return ToText(json::object{{"Store", "GooglePlay"}, {"Payload", ToText(payload)}, {"Buyer", buyer.toStdString()}});
}

void Sell(const IAPProduct &product, const QString &buyer, bool isBought) {
    if (!isBought) return PurchasingService::PurchaseFailed(product.productId, "UserCancelled");
    const std::string receipt = WriteReceipt(product.productId, buyer);
    json::object receipts = Unconfirmed();
    receipts[product.productId.toStdString()] = receipt;
    Keep(receipts);
    PurchasingService::Purchased(product.productId, QString::fromStdString(receipt));
}

const Subscription requests[] = {
    PurchasingService::ProductsRequested.Subscribe([](const QStringList &packs, const QStringList &subscriptions) {
        products.clear();
        for (const QString &id : packs + subscriptions) products.push_back(Offer(id));
        PurchasingService::ProductsLoaded(products);
    }),
    PurchasingService::PurchaseRequested.Subscribe([](const QString &id, const QString &buyer) {
        const auto found = std::ranges::find(products, id, &IAPProduct::productId);
        if (found == products.end()) return PurchasingService::PurchaseFailed(id, "ProductUnavailable");
        if (Unconfirmed().contains(id.toStdString()))
            return PurchasingService::PurchaseFailed(id, "ExistingPurchasePending");
        if (!PracticeStore::ConfirmationRequested.HasSubscribers()) return Sell(*found, buyer, true);
        PracticeStore::ConfirmationRequested(
            *found, [product = *found, buyer](bool isBought) { Sell(product, buyer, isBought); });
    }),
    PurchasingService::PurchaseConfirmed.Subscribe([](const QString &id) {
        json::object receipts = Unconfirmed();
        if (receipts.erase(id.toStdString()) > 0) Keep(receipts);
    }),
    PurchasingService::PendingRequested.Subscribe([] {
        for (const auto &[id, receipt] : Unconfirmed())
            PurchasingService::Purchased(QString::fromUtf8(id.data(), id.size()), ConvertJson::ToString(receipt));
    })};

} // namespace
