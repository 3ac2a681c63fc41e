#include "overlay/UIComponentMainGoldButton.h"
#include "account/AttributionManager.h"
#include "core/ChangeEvents.h"
#include "events/EventChangeEvents.h"
#include "localization/Format.h"
#include "state/Game.h"
#include "state/Resource.h"
#include "state/User.h"
#include "store/StoreDoors.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "ui/framework/EventLayerHandler.h"
#include "ui/framework/OverlayActions.h"

void UIComponentMainGoldButton::Awake() {
    _button->SetButtonActions([this] {
        Overlay::LogMetric("store");
        AttributionManager::TrackEvent(AttributionEvent::EventName::tapStoreButton);
        Overlay::OpenFrom(_button, StoreDoors::OpenStore);
    });
    // In front of the store, it only shows the gold.
    WhileAlive(EventLayerHandler::IsGoldButtonInFront.Subscribe([this](bool isInFront) {
        _button->setDimmed(isInFront);
        CheckForGoldPromo();
    }));
}

void UIComponentMainGoldButton::OnEnable() {
    using namespace GameManager;
    const auto showGold = [this] {
        const std::size_t player = Game::m_User ? Game::m_User->Id : 0;
        gold_.Show(player, Game::Wallet.m_GoldAmount,
                   [this](std::int64_t gold) { _amount->setText(Utils::FormatNumberKilo(gold)); });
    };
    KeepFresh(showGold, UpdateGoldAmount, GameLoadingHasFinished);
    KeepFresh([this] { CheckForNotifications(); }, UpdateGoldAmount, UpdateStorePacks, UpdateEventPoints,
              OnRefreshConversionPath, StoreNewsSeen, GameLoadingHasFinished);
    _animation.StopAll(); // from the last time
    KeepFresh([this] { CheckForGoldPromo(); }, UpdateStorePacks, GameLoadingHasFinished);
}

void UIComponentMainGoldButton::CheckForNotifications() {
    if (!Game::GameLoaded) return;
    const auto news = GameManager::CountStoreNotifications();
    const int count = news.Total();
    _redDot->ToggleVisibility(news.Any(), count > 0 ? QString::number(count) : "!", true);
}

void UIComponentMainGoldButton::CheckForGoldPromo() {
    constexpr const char *alwaysOnSale = "4"; // its countdown is no news
    auto packs = Game::m_InAppPurchaseStoreItems;
    std::erase_if(packs, std::not_fn(Game::IsOffered));
    const auto timed = std::ranges::count_if(packs, &IAPStoreProduct::HasTimer);
    const bool isOldNews =
        timed == 1 && std::ranges::find_if(packs, &IAPStoreProduct::HasTimer)->ProductBackEndId == alwaysOnSale;
    const bool isDoor = !_button->dimmed();
    _playButtonWiggleAnimation = isDoor && timed > 0 && !isOldNews;
    _playSpecialPackAnimation = isDoor && std::ranges::any_of(packs, &IAPStoreProduct::NotifyUser);
    if (_animation.IsIdle()) _animation.Start(IAnimate());
}

Routine<> UIComponentMainGoldButton::IAnimate() {
    _goldCoin->setSprite("gold"); // the last animation may have been stopped during a flash
    while (_playButtonWiggleAnimation || _playSpecialPackAnimation) {
        if (_playButtonWiggleAnimation) {
            co_await Overlay::UntilNextWiggle();
            if (_playButtonWiggleAnimation) co_await Overlay::Wiggle(_goldCoin); // unless the offer ended meanwhile
        }
        for (int flash = 0; _playSpecialPackAnimation && flash < 12; ++flash) {
            _goldCoin->setSprite(flash % 2 ? "gold" : "gold_special");
            co_await Seconds(0.2);
        }
        _goldCoin->setSprite("gold");
        co_await Seconds(1.5);
    }
}

#include "moc_UIComponentMainGoldButton.cpp"
