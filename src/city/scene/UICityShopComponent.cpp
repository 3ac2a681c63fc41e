#include "city/scene/UICityShopComponent.h"
#include "city/CityCommands.h"
#include "city/scene/CityMap.h"
#include "core/GameSwitcher.h"
#include "core/ServerClock.h"
#include "events/GameEvent.h"
#include "items/BlackMarket.h"
#include "items/ItemDoors.h"
#include "localization/ScriptLocalization.h"
#include "store/PlayerStore.h"
#include "store/StoreDoors.h"

namespace {

QString BlackMarketNotification() {
    if (!GameManager::IsBlackMarketOpen()) return "locked_building_indicator";
    if (GameManager::IsBlackMarketSeenToday()) return "";
    const GameEvent *event = Game::FindEvent([](const GameEvent &e) { return e.Is(EventType::BlackMarket); });
    return event ? "black_market_indicator_" + TermOf(event->EventTheme).toLower() : "black_market_indicator";
}

QString VipShopNotification() {
    if (!Game::m_Items.HasVipShopStock() || GameManager::IsVipShopSeenThisWeek()) return "";
    const auto hasBegun = [](EventTheme theme) {
        return Game::FindEvent([theme](const GameEvent &event) {
                   return event.EventTheme == theme && event.StartDate < Game::ServerNow();
               })
               != nullptr;
    };
    return hasBegun(EventTheme::Generic)                                          ? "VIP_market_indicator_event"
           : hasBegun(EventTheme::BlackFriday) && !GameSwitcherSettings::IsPelv() ? "VIP_market_indicator_black_friday"
                                                                                  : "VIP_market_indicator";
}

} // namespace

void UICityShopComponent::SetKind(Kind kind, QQuickItem *markLayer) {
    kind_ = kind;
    _buildingImage->setSprite(kind == BlackMarket ? "black_market" : "vip_shop");
    PutOn(kind == BlackMarket ? CityMap::Get().blackMarket : CityMap::Get().vipShop, markLayer);
}

QString UICityShopComponent::Name() const {
    return kind_ == BlackMarket ? ScriptLocalization::BlackMarketTitle() : ScriptLocalization::VipShopName();
}

void UICityShopComponent::Refresh() {
    SetNotification(kind_ == BlackMarket ? BlackMarketNotification() : VipShopNotification());
}

void UICityShopComponent::OnTileClick() {
    LogOnClick(kind_ == BlackMarket ? "blackMarket" : "vipMarket");
    kind_ == BlackMarket ? ItemDoors::OpenBlackMarket() : StoreDoors::OpenVipShop();
}

#include "moc_UICityShopComponent.cpp"
