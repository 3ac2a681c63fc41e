#include "overlay/UIComponentSpecialPromosButton.h"
#include "core/ChangeEvents.h"
#include "core/ServerClock.h"
#include "state/Game.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "ui/framework/OverlayActions.h"

// By the offer's IconTypeIndex, which starts at 1.
static constexpr std::pair<const char *, Button::Kind> styles[] = {{"promo_chest", Button::Purple},
                                                                   {"promo_gift", Button::Red},
                                                                   {"promo_crown", Button::Blue},
                                                                   {"promo_gold", Button::Green}};

static constexpr auto timePerOffer = std::chrono::minutes(1);

void UIComponentSpecialPromosButton::Awake() {
    _button->SetButtonActions([this] {
        Overlay::LogMetric("store", {{"promoButton", 1}, {"pack id", _promoPack.toStdString()}});
        StoreDoors::OpenPack(_promoPack);
    });
}

void UIComponentSpecialPromosButton::OnEnable() {
    KeepFresh([this] { CheckForPromos(); }, GameManager::UpdateStorePacks, GameManager::GameLoadingHasFinished);
    WhileActive(Overlay::everySecond.Subscribe([this] { Tick(); }));
}

// For an offer that doesn't really end, the countdown restarts each time it is shown.
static std::optional<DateTime> EndOf(const IAPStoreProductAssetBundle &pack, DateTime shownSince) {
    const int minutes = pack.GetFakeTimerDuration(Game::Store.StoreGroup);
    if (minutes > 0) return shownSince + std::chrono::minutes(minutes);
    return pack.HasTimer ? pack.EndDate : pack.ExpireTime;
}

void UIComponentSpecialPromosButton::CheckForPromos() {
    _promoPack.clear();
    promos_.clear();
    std::ranges::copy_if(Game::m_InAppPurchaseStoreItems, std::back_inserter(promos_), [](const auto &pack) {
        return pack.IconTypeIndex > 0 && (Game::IsInStoreWindow(pack) || Game::IsOfferedInFront(pack));
    });
    Tick();
}

void UIComponentSpecialPromosButton::Tick() {
    const DateTime now = Game::ServerNow();
    std::erase_if(promos_, [now](const auto &pack) { return EndOf(pack, now).value_or(DateTime::max()) <= now; });
    ShowButton(Game::GameLoaded && Game::Store.isStoreLoaded && !promos_.empty());
    if (promos_.empty()) return;

    auto shown = std::ranges::find(promos_, _promoPack, &IAPStoreProduct::ProductBackEndId);
    if (shown == promos_.end() || now - shownSince_ >= timePerOffer) {
        shown = shown == promos_.end() || shown + 1 == promos_.end() ? promos_.begin() : shown + 1;
        Show(*shown);
    }
    const auto end = EndOf(*shown, shownSince_);
    _label->setText(end ? Overlay::FormatCompactTime(ToSeconds(*end - now)) : QString());
}

void UIComponentSpecialPromosButton::Show(const IAPStoreProductAssetBundle &pack) {
    const auto &[icon, kind] = styles[static_cast<std::size_t>(pack.IconTypeIndex - 1) % std::size(styles)];
    _promoPack = pack.ProductBackEndId;
    shownSince_ = Game::ServerNow();
    _button->setIcon(icon);
    _button->setKind(kind);
}

#include "moc_UIComponentSpecialPromosButton.cpp"
