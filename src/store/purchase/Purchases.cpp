#include "store/purchase/Purchases.h"
#include "account/AccountManager.h"
#include "account/profile/ProfileContent.h"
#include "core/ChangeEvents.h"
#include "events/EventCommands.h"
#include "events/GameEvent.h"
#include "items/ItemRewards.h"
#include "items/ItemsHandler.h"
#include "localization/Format.h"
#include "localization/ScriptLocalization.h"
#include "platform/Device.h"
#include "platform/Log.h"
#include "platform/SessionLock.h"
#include "store/StoreOffers.h"
#include "store/StoreRequests.h"
#include "store/catalog/PromoPackConfig.h"
#include "store/purchase/MobileStore.h"
#include "store/purchase/UIDrawerUseGameTokens.h"
#include "ui/framework/GameViews.h"
#include "ui/framework/OpenScreens.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UINotification.h"
#include "ui/notices/UIWindowGeneralPopup.h"
#include "ui/notices/WaitTogether.h"

namespace Texts = ScriptLocalization;

namespace {

// Only one at a time. It lasts as long as the routine that waits for its end.
struct Purchase : SessionLock {
    Purchase() { isRunning = true; }
    ~Purchase() { isRunning = false; }
    static inline bool isRunning = false;
};

void ShowPurchaseFailure(const MobileStore::Outcome &outcome) {
    if (outcome.purchaseFailureReason == MobileStore::pending) return GameManager::ShowPurchasePending();
    if (outcome.purchaseFailureReason == MobileStore::unavailable)
        return UINotification::ShowFailure(Texts::NotActive(), Texts::PurchaseNotPossibleHere());
    if (!outcome.purchaseSuccess)
        return UINotification::ShowFailure(Texts::PurchaseNotCompletedSubTitle(),
                                           Texts::PurchaseNotCompletedAppStoreFault());
    // The player may have paid. Then the platform reports the purchase again at the next start, and it is delivered.
    GameManager::ShowGeneralModal(Texts::PurchaseNotCompletedSubTitle(), Texts::PurchaseNotCompletedMessage());
}

// An offer that can be bought only once is hidden during its purchase.
void SetAvailable(const IAPStoreProduct &pack, bool isAvailable) {
    if (pack.IsUniqueOffer || pack.PackType == PackTypeEnum::Subscription)
        Game::SetPackAvailable(pack.ProductId, isAvailable);
}

// The servers may end, prolong or change an offer while the player is asked how to pay for it.
bool IsStillSoldAsSeen(const IAPStoreProduct &pack) {
    const IAPStoreProduct *offer = Game::FindStorePack(pack.ProductBackEndId);
    const auto contents = [](const IAPStoreProduct &one) {
        return std::tie(one.ProductId, one.Items, one.Perks, one.GoldAmount, one.OneTimeGoldAmount, one.GoldBonus,
                        one.GoldIncrease, one.GoldCap, one.DaysSubscription, one.GiftType);
    };
    return offer && Game::IsOffered(*offer) && contents(*offer) == contents(pack);
}

// An event's pass and piggy bank are sold until claiming ends, the chain's deals only until the chain ends.
bool IsOnSale(const IAPStoreProduct &pack) {
    const auto sells = [&id = pack.ProductBackEndId](const GameEvent &event) {
        return event.BattlePassPackId == id
               || (event.SoloDetails && std::ranges::count(event.SoloDetails->Rewards, id, &GameEventPrize::PackId));
    };
    const auto sellsStill = [&](const GameEvent &event) {
        return sells(event)
               && (event.Is(EventType::ChainPromo) ? event.State() == GameEvent::EventState::Active
                                                   : !event.IsClaimOver());
    };
    return IsStillSoldAsSeen(pack) && (!Game::FindEvent(sells) || Game::FindEvent(sellsStill));
}

Routine<> Pay(IAPStoreProduct pack, QPointer<Button> buyButton) {
    if (!GameManager::CanBuy(pack)) co_return; // the offer may have ended meanwhile
    MobileStore::Outcome outcome;
    {
        const Purchase running;
        SetAvailable(pack, false);
        const Waiting waiting(buyButton);
        outcome = co_await MobileStore::PurchaseProduct(pack.ProductId);
    }
    if (outcome.isValid) co_return GameManager::CompletePurchase(pack.ProductBackEndId);
    SetAvailable(pack, true);
    GameManager::PurchaseFinished(pack.ProductBackEndId, false);
    ShowPurchaseFailure(outcome);
    // The servers detect other failures by themselves.
    if (const QString &why = outcome.purchaseFailureReason;
        why == "PurchaseFailureReason.UserCancelled" || why == MobileStore::unavailable)
        co_await RequestManager::CancelPaymentIntent(pack.ProductBackEndId);
}

// Asks first, because another payment for the pack may be running.
void ConfirmDoublePayment(std::function<void()> pay) {
    NativeDialog::Show({Texts::Warning(), Texts::GameTokenWarningMessageMultipleTransactions(), Texts::Confirm(),
                        std::move(pay), Texts::Cancel()});
}

Routine<> Buy(IAPStoreProduct pack, QPointer<Button> buyButton) {
    if (!GameManager::CanBuy(pack)) co_return;
    const Waiting waiting(buyButton);
    const OpenScreens own;
    const Response intent = co_await RequestManager::AddPaymentIntent(pack.ProductBackEndId);
    if (!intent.IsOk()) co_return ShowFailure(intent); // nothing has been paid yet
    if (!own.AreUnchanged()) { // nobody expects to be asked for money in the middle of something else
        UINotification::ShowFailure(Texts::PurchaseNotCompletedSubTitle(), Texts::PurchaseNotCompletedAppStoreFault());
        co_return StartRoutine(RequestManager::CancelPaymentIntent(pack.ProductBackEndId));
    }
    const auto pay = [pack, buyButton] {
        const auto forMoney = [pack, buyButton] { StartRoutine(Pay(pack, buyButton)); };
        const auto token = Game::m_Items.GetItem(pack.PackGameTokenId); // none if this version doesn't know it
        if (token && token->Amount > 0) return UIDrawerUseGameTokens::ShowDrawer(pack, forMoney);
        forMoney();
    };
    ConvertJson::ToBoolean(intent.Message()["showIntentWarning"]) ? ConfirmDoublePayment(pay) : pay();
}

Routine<> BuyById(QString productId) {
    if (Purchase::isRunning) co_return GameManager::ShowPurchasePending();
    MobileStore::Outcome outcome;
    {
        const Purchase running;
        outcome = co_await MobileStore::PurchaseProduct(productId);
    }
    Log::InfoFormat("iap> Purchase FINISHED ---->>>> validated = {0}, failedWhenPurchasingInStore: {1}",
                    outcome.isValid, !outcome.purchaseSuccess);
    if (!outcome.isValid) co_return ShowPurchaseFailure(outcome);
    const auto pack = std::ranges::find(Game::GameStorePacks, productId, &GameStorePack::ExternalId);
    if (pack != Game::GameStorePacks.end()) GameManager::CompletePurchase(QString::number(pack->InternalId));
}

// What has come at once: a subscription's items follow day by day.
UIComponentNotification::Rewards ContentsOf(const IAPStoreProduct &pack) {
    constexpr std::size_t most = 6; // that a notice has room for
    UIComponentNotification::Rewards contents;
    if (const int gold = pack.OneTimeGoldAmount + pack.GoldBonus)
        contents.emplace_back("gold_l", Utils::FormatNumber(gold));
    if (pack.PackType != PackTypeEnum::Subscription)
        std::ranges::move(ItemRewards::Count(pack.Items), std::back_inserter(contents));
    if (contents.size() > most) contents.resize(most);
    return contents;
}

bool hasAdvised = false; // this player, since the start
const Subscription playerChange = GameManager::PlayerChanged.Subscribe([] { hasAdvised = false; });

// Without an account, players would lose with their device what they have paid for.
Routine<> IAdviseAccount() {
    if (AccountManager::IsLoggedIn() || std::exchange(hasAdvised, true)) co_return;
    co_await GameManager::UntilIdle();
    if (!AccountManager::IsLoggedIn())
        UIWindowGeneralPopup::Confirm(
            Texts::SecureAccountTitle(), Texts::EmailRegistrationDescription(),
            [] { GameManager::OpenProfile(PlayerProfileModal::Account); }, {}, {},
            Texts::WelcomeBackLetterPopUpButtonLater());
}

// The payment dialog of the practice store; on a phone, the system shows one.
const Subscription counter = PracticeStore::ConfirmationRequested.Subscribe(
    [](const IAPProduct &product, const std::function<void(bool)> &answer) {
        const auto pack =
            std::ranges::find(Game::m_InAppPurchaseStoreItems, product.productId, &IAPStoreProduct::ProductId);
        const QString name = pack == Game::m_InAppPurchaseStoreItems.end() ? QString() : pack->Title();
        NativeDialog::Show({Texts::Store(), (name + "\n" + product.price).trimmed(), Texts::Purchase(),
                            [answer] { answer(true); }, Texts::Cancel(), [answer] { answer(false); }});
    });

} // namespace

namespace GameManager {

void BuyPackage(const IAPStoreProduct &pack, Button *buyButton) { StartRoutine(Buy(pack, buyButton)); }
void BuyPackage(const QString &packId, Button *buyButton) {
    if (const IAPStoreProduct *pack = Game::FindStorePack(packId)) return BuyPackage(*pack, buyButton);
    UINotification::ShowFailure(Texts::PurchaseNotCompletedTitle(), Texts::PurchaseNotCompletedAppStoreFault());
}

void ShowIntentWarning(const IAPStoreProduct &pack) {
    ConfirmDoublePayment([pack] { StartRoutine(Pay(pack, nullptr)); });
}

void BuyProductWithId(const QString &productId) { StartRoutine(BuyById(productId)); }

void SetBuyButton(Button *button, const QString &packId) {
    const auto buy = [button, packId] { BuyPackage(packId, button); };
    const IAPStoreProduct *pack = Game::FindStorePack(packId);
    button->setDimmed(!pack || pack->price.isEmpty());
    WaitTogether("pack " + packId, {button});
    button->SetButtonActions(buy, buy);
}

Routine<Response> PayWithToken(QString packId) {
    Response response = Response::NotSent();
    {
        const Purchase running; // nobody shall pay with money, too, while the reply is on its way
        response = co_await RequestManager::ValidateTransaction(packId.toInt());
    }
    if (response.IsOk()) CompletePurchase(packId);
    co_return response;
}

bool IsBuying() { return Purchase::isRunning; }

bool CanBuy(const IAPStoreProduct &pack) {
    if (Purchase::isRunning)
        ShowPurchasePending();
    else if (!IsOnSale(pack))
        UINotification::ShowFailure(pack.Title(), Texts::ExpiredGoldGift());
    else
        return true;
    return false;
}

void ShowPurchasePending() {
    UINotification::Show(Texts::PurchasePendingTitle(), Texts::PurchasePendingMessage(), "advisor_circle");
}

void CompletePurchase(const QString &packId) {
    for (GameEvent &event : Game::m_GameEvents)
        if (event.Is(EventType::BattlePass) && event.BattlePassPackId == packId) UnlockEventPass(event);
    PurchaseFinished(packId, true);
    const auto *pack = Game::AllStorePacks.Find(packId); // may no longer be on offer
    QString name = pack ? PromoPackConfig::TitleOf(*pack) : QString();
    if (pack && name == Utils::FormatGold(pack->OneTimeGoldAmount)) name.clear(); // its contents say so, too
    UINotification::ShowFeat({.title = Texts::PurchaseCompletedSubTitle(),
                              .description = (name + "\n" + Texts::PurchaseCompletedMessage()).trimmed(),
                              .iconName = "advisor_circle",
                              .rewards = pack ? ContentsOf(*pack) : UIComponentNotification::Rewards()});
    StartRoutine(IAdviseAccount());
}

} // namespace GameManager
