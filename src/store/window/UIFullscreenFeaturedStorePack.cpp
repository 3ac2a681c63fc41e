#include "store/window/UIFullscreenFeaturedStorePack.h"
#include "core/utils/Constants.h"
#include "localization/ScriptLocalization.h"
#include "platform/Preferences.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/StoreRequests.h"
#include "store/purchase/Purchases.h"
#include "store/subscriptions/UIStorePackSubscription.h"
#include "ui/framework/ScreenManager.h"
#include "ui/notices/Ask.h"
#include "ui/notices/UIWindowGeneralPopup.h"

static constexpr char screenName[] = "Promo Pack";
static const ScreenAsset asset(screenName, "Client/Store/UIFullscreenFeaturedStorePack.qml");

namespace Texts = ScriptLocalization;

static void LogMetric(const char *action, const IAPStoreProduct &pack) {
    RequestManager::LogMetric("welcomeScreen", {{"action", action}, {"packId", pack.ProductBackEndId.toStdString()}});
}

void UIFullscreenFeaturedStorePack::ShowPack(const IAPStoreProductAssetBundle &product) {
    Shown(product);
    ScreenManager::Instance()->OpenScreen<UIFullscreenFeaturedStorePack>(
        screenName, [product](UIFullscreenFeaturedStorePack &screen) {
            screen.SetProduct(product);
            if (!product.IsAutoRenewableSubscription()) LogMetric("show", product);
        });
}

void UIFullscreenFeaturedStorePack::Awake() {
    _closeButton->SetButtonActions([this] {
        LogMetric("close", _currentProduct);
        CloseAction();
    });
}

void UIFullscreenFeaturedStorePack::LogPurchase() { LogMetric("tapPurchase", _currentProduct); }

void UIFullscreenFeaturedStorePack::OnEnable() {
    WhileActive(GameManager::PurchaseFinished.Subscribe([this](const QString &packId, bool isBought) {
        if (packId != _currentProduct.ProductBackEndId) return;
        if (!isBought) return Refresh();
        LogMetric("purchaseDone", _currentProduct);
        Close();
    }));
    WhileActive(GameManager::UpdateStorePacks.Subscribe([this] { Refresh(); }));
}

void UIFullscreenFeaturedStorePack::Refresh() {
    const auto &packs = Game::m_InAppPurchaseStoreItems;
    const auto pack = std::ranges::find(packs, _currentProduct.ProductBackEndId, &IAPStoreProduct::ProductBackEndId);
    if (pack == packs.end())
        SetProduct(_currentProduct);
    else if (Game::IsOnSale(*pack) || Subscriptions::FindRunning(*pack))
        SetProduct(*pack);
}

void UIFullscreenFeaturedStorePack::SetProduct(IAPStoreProductAssetBundle product) {
    // The servers have ended the offer, unless the player is just buying the last one.
    if (!Game::FindStorePack(product.ProductBackEndId) && !GameManager::IsBuying()) {
        product.IsAvailable = false;
        product.price.clear();
    }
    _storePack->SetProduct(product, true);
    _currentProduct = std::move(product);
    connect(_storePack->BuyButton(), &Button::clicked, this, &UIFullscreenFeaturedStorePack::LogPurchase,
            Qt::UniqueConnection);
}

static bool isBeingMarked = false;

static Routine<> IMarkPromoPackAsSeen(int packId) {
    isBeingMarked = true;
    const Response response = co_await RequestManager::MarkPromoPackAsSeen(packId);
    isBeingMarked = false;
    if (!response.IsOk()) co_return; // it will be offered again
    Preferences::Plain().Set(Constants::PROMO_PACK_SEEN, packId);
    Preferences::Plain().Save();
    GameManager::UpdateStorePacks();
}

void UIFullscreenFeaturedStorePack::CloseAction() {
    const int id = _currentProduct.ProductBackEndId.toInt();
    const bool isGivenUp = Preferences::Plain().GetInt(Constants::PROMO_PACK_SEEN) == id;
    if (!_currentProduct.ShowOnce || isGivenUp) return Close();
    const auto close = [screen = QPointer(this), id] {
        ::StartRoutine(IMarkPromoPackAsSeen(id));
        if (screen) screen->Close();
    };
    if (!Game::IsOnSale(_currentProduct)) return close(); // its time is up
    auto *question = UIWindowGeneralPopup::ShowGeneralWithCustomButtons(
        [] {}, close, Texts::PromoShowOncePopupTitle(), Texts::PromoShowOncePopupText(),
        Texts::PromoShowOncePopupButtonBack(), Texts::PromoShowOncePopupButtonClose());
    question->cancelSelection = question->okButton; // the back key leads back to the offer
}

void GameManager::ShowOneTimeOffer() {
    if (!Game::Store.isStoreLoaded) return; // it can't be bought yet
    Preferences &seen = Preferences::Plain();
    // The next one is shown only after the last has left the store.
    if (seen.Has(Constants::PROMO_PACK_SEEN)) {
        if (Game::FindStorePack(QString::number(seen.GetInt(Constants::PROMO_PACK_SEEN)))) return;
        seen.Delete(Constants::PROMO_PACK_SEEN);
        seen.Save();
    }
    const IAPStoreProductAssetBundle *pack = Game::OneTimeOffer();
    if (pack && !isBeingMarked) UIFullscreenFeaturedStorePack::ShowPack(*pack);
}

#include "moc_UIFullscreenFeaturedStorePack.cpp"
