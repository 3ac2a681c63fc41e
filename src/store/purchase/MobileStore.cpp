#include "store/purchase/MobileStore.h"
#include "core/ChangeEvents.h"
#include "core/utils/Constants.h"
#include "platform/Attribution.h"
#include "platform/CrashLog.h"
#include "platform/Json.h"
#include "platform/Log.h"
#include "state/Game.h"
#include "state/User.h"
#include "store/StoreDefinitions.h"
#include "store/StoreRequests.h"
#include "store/purchase/Purchases.h"
#include "ui/notices/Ask.h"

namespace Game {
std::vector<IAPProduct> GameProducts;
}

namespace {

using ConvertJson::ToString;

struct RunningPurchase {
    QString productId;
    Completion<MobileStore::Outcome> outcome;
};
std::optional<RunningPurchase> running;

const QString unknown = "PurchaseFailureReason.Unknown";

// false for purchases started earlier: paid for later in a shop, or not accepted by the servers at first.
bool IsAwaited(const QString &productId) { return running && running->productId == productId; }

void EndPurchase(const QString &productId, MobileStore::Outcome outcome) {
    if (!IsAwaited(productId)) return;
    Completion<MobileStore::Outcome> waiting = running->outcome;
    running.reset();
    waiting.Complete(std::move(outcome));
}

const IAPProduct *Find(const QString &productId) {
    const auto found = std::ranges::find(Game::GameProducts, productId, &IAPProduct::productId);
    return found == Game::GameProducts.end() ? nullptr : &*found;
}

JsonPtr ParseText(Node text) { return ParseJson(ConvertJson::ToUtf8(text)); }

// JSON with the store's name, the buyer and, as text, that store's own receipt, which contains the purchase as text
// again.
struct Receipt {
    explicit Receipt(const QString &text) {
        const JsonPtr receipt = ParseJson(text.toStdString());
        store = ToString(Node(receipt)["Store"]);
        buyer = ToString(Node(receipt)["Buyer"]);
        payload = ParseText(Node(receipt)["Payload"]);
        purchase = ParseText(Node(payload)["json"]);
    }
    QString store, buyer;
    JsonPtr payload, purchase;
};

bool IsGooglePlay(const Receipt &receipt) { return receipt.store == "GooglePlay"; }

Routine<Response> Validate(const Receipt &receipt) {
    const Node payload(receipt.payload);
    if (!IsGooglePlay(receipt))
        return RequestManager::ValidateUDPTransaction(ToString(payload["ProductId"]),
                                                      ToString(payload["OrderQueryToken"]),
                                                      ToString(payload["GameOrderId"]), "udp");
    const QString productId = ToString(Node(receipt.purchase)["productId"]);
    const IAPProduct *product = Find(productId);
    return RequestManager::ValidateAndroidTransaction(ToString(payload["json"]), ToString(payload["signature"]),
                                                      MobileStore::GetProductPrice(productId),
                                                      product ? product->currencyCode : QString(""), productId);
}

// A pack whose product has changed since the login is listed with the old and the new one. Prefers the given one.
const GameStorePack *FindPack(int id, const QString &productId) {
    const GameStorePack *found = nullptr;
    for (const GameStorePack &pack : Game::GameStorePacks)
        if (pack.InternalId == id && (!found || pack.ExternalId == productId)) found = &pack;
    return found;
}

// Confirms to the platform all purchases in the receipt that the servers accepted. Returns whether this one was, and
// unlocks its contents if no PurchaseProduct() is waiting to do so.
bool ConfirmAccepted(const QString &productId, Node message) {
    bool isAccepted = true;
    ForEach(message["details"], [&](Node detail) {
        const Node error = detail["errorMessage"];
        const bool isGood = !error || ToString(error) == Constants::IAP_ALREADY_VALIDATED;
        const GameStorePack *pack =
            detail["packId"] ? FindPack(ConvertJson::ToInt32(detail["packId"]), productId) : nullptr;
        if (isGood && pack) PurchasingService::PurchaseConfirmed(pack->ExternalId);
        if (pack && pack->ExternalId != productId) return;
        isAccepted = isGood;
        if (isGood && pack && !IsAwaited(productId)) GameManager::CompletePurchase(QString::number(pack->InternalId));
    });
    return isAccepted;
}

void ReportToAttribution(const QString &productId, Node message) {
    const IAPProduct *product = Find(productId);
    if (!product) return;
    QString transaction;
    for (const json::value &detail : message["details"].Elements())
        if (transaction.isEmpty()) transaction = ToString(Node(detail)["transactionId"]);
    Attribution::Log("af_purchase", {{"af_content_type", product->title},
                                     {"af_customer_user_id", QString::number(Game::m_User->Id)},
                                     {"af_revenue", MobileStore::GetProductPrice(productId)},
                                     {"af_content_id", productId},
                                     {"af_currency", product->currencyCode},
                                     {"transaction_id", transaction}});
}

Routine<> CheckPurchase(QString productId, QString text) {
    const Receipt receipt(text);
    if (!IsGooglePlay(receipt) && receipt.store != "UDP") {
        CrashLog::Record("A purchase came from a store that the servers don't know.");
        co_return EndPurchase(productId, {true, false, unknown});
    }
    // Waits until the buyer plays again, here or on another device. The platform doesn't sell the product before that.
    if (!receipt.buyer.isEmpty() && receipt.buyer != QString::number(Game::m_User->Id))
        co_return EndPurchase(productId, {false, false, MobileStore::pending});
    constexpr double usual = 3; // seconds
    const FrameLoop::Pending note = FrameLoop::After(usual, [productId] {
        if (IsAwaited(productId)) GameManager::ShowPurchasePending();
    });
    std::optional<Waiting> waiting;
    if (IsAwaited(productId)) waiting.emplace(QPointer<Button>());
    const Response response = co_await Validate(receipt);
    if (response.IsOk()) {
        if (!ConfirmAccepted(productId, response.Message())) co_return EndPurchase(productId, {true, false, unknown});
        if (IsGooglePlay(receipt)) ReportToAttribution(productId, response.Message());
        co_return EndPurchase(productId, {true, true, {}});
    }
    if (!response.IsRefused()) co_return ShowFailure(response); // the store sends it again after the next login
    // Cancelled before the servers checked it: nothing was paid, and there is nothing to deliver.
    const bool isCancelled = ReasonOf(response.Message()) == Constants::IAP_CANCELED;
    if (isCancelled) PurchasingService::PurchaseConfirmed(productId);
    EndPurchase(productId, {!isCancelled, false, unknown});
}

FrameLoop::Pending request; // for all that is paid but not yet delivered

void RequestPendingAfter(double seconds) {
    request = FrameLoop::After(seconds, [] { PurchasingService::PendingRequested(); });
}

const Subscription platform[] = {
    PurchasingService::LoadingFailed.Subscribe(
        [](const QString &reason) { CrashLog::Record("[IAP] OnInitializeFailed: " + reason); }),
    PurchasingService::Purchased.Subscribe([](const QString &productId, const QString &receipt) {
        // Not HasSession: after the payment dialog, the servers' heartbeats have not been read yet.
        const bool isRequestedLater = !Game::GameLoaded || request.IsWaiting();
        if (!isRequestedLater) StartRoutine(CheckPurchase(productId, receipt));
    }),
    PurchasingService::PurchaseFailed.Subscribe([](const QString &productId, const QString &reason) {
        CrashLog::Record("[IAP] OnPurchaseFailed: " + reason);
        EndPurchase(productId, {false, false, "PurchaseFailureReason." + reason});
    }),
    PurchasingService::PurchasePending.Subscribe([](const QString &productId) {
        EndPurchase(productId, {false, false, MobileStore::pending});
    }),
    GameManager::PlayerChanged.Subscribe([] {
        if (running) EndPurchase(QString(running->productId), {false, false, MobileStore::pending});
    }),
    PurchasingService::ProductsLoaded.Subscribe([](const std::vector<IAPProduct> &) {
        if (request.IsWaiting()) RequestPendingAfter(0);
    }),
    GameManager::GameLoadingHasFinished.Subscribe([] {
        constexpr double patience = 60; // seconds; the servers want to know the prices, too
        RequestPendingAfter(MobileStore::IsIapStoreInitialized() ? 0 : patience);
    })};

} // namespace

namespace MobileStore {

Routine<Outcome> PurchaseProduct(QString productId) {
    if (!IsIapStoreInitialized()) co_return Outcome{false, false, unavailable};
    if (!Find(productId)) co_return Outcome{false, false, "PurchaseFailureReason.ProductUnavailable"};
    constexpr double patience = 5 * 60; // seconds
    Completion<Outcome> outcome;
    running = {productId, outcome};
    const FrameLoop::Pending silence = FrameLoop::After(patience, [productId] {
        EndPurchase(productId, {false, false, pending});
    });
    PurchasingService::PurchaseRequested(productId, QString::number(Game::m_User->Id));
    co_return co_await outcome;
}

void RequestProducts() {
    QStringList products, subscriptions;
    for (const GameStorePack &pack : Game::GameStorePacks)
        (pack.IsAutoRenewableSubscription ? subscriptions : products).append(pack.ExternalId);
    Log::InfoFormat("[IAP] Product list received from our backend count: {0}", products.size());
    Log::InfoFormat("[IAP] Subscriptions list received from our backend count: {0}", subscriptions.size());
    PurchasingService::ProductsRequested(products, subscriptions);
}

bool IsIapStoreInitialized() { return !Game::GameProducts.empty(); }

QString GetProductPrice(const QString &productId) {
    constexpr int digits = 15; // all of them: some currencies have none after the point, others three
    const IAPProduct *product = Find(productId);
    return product ? QString::number(product->amount, 'g', digits) : QString("");
}

QString GetLocalizedProductPrice(const QString &productId) {
    const IAPProduct *product = Find(productId);
    return product ? product->price : QString("");
}

SubscriptionState PreviouslyPurchasedAutoRenewableSubscription(const QString &productId) {
    if (!IsIapStoreInitialized()) return {};
    const IAPProduct *product = Find(productId);
    if (!product || product->receipt.isEmpty()) return {true, false, false};
    const Receipt receipt(product->receipt);
    return {true, true, ToString(Node(receipt.purchase)["autoRenewing"]) == "true"};
}

} // namespace MobileStore
