// Pushes about the store: VIP, subscriptions, the packs on offer, the conversion path.
#include "city/City.h"
#include "core/ServerClock.h"
#include "net/PushHandlers.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"

using namespace GameManager;

namespace {

void OnRefreshVip(Node data) {
    const std::uint32_t oldLevel = std::exchange(Game::Store.VipState, VIPState(data)).Level;
    UpdateVipData();
    OnUpdateVipShop();
    Game::UpdateMarchesCapacity();
    if (Game::Store.VipState.Level != oldLevel) UpdateStorePacks(); // each level has its own pack
}

void OnSubscriptionUpdated(Node data) {
    StoreSubscription subscription;
    subscription.Read(data);
    Game::Store.PlayerSubscriptions[subscription.PackId] = std::move(subscription);
    UpdateStorePacks();
}

void OnStorePacks(const JsonPtr &data) {
    if (!Node(data).IsArray()) return;
    Game::Store.StorePacks = data;
    RefreshStorePacks(data);
    UpdateStorePacks();
}

void OnRefreshConversionPath(Node data) {
    Game::Store.CurrentConversionPathStep.emplace().Read(data);
    GameManager::OnRefreshConversionPath();
}

const PushHandlers pushes{{"onRefreshVip", OnRefreshVip},
                          {"onSubscriptionUpdated", OnSubscriptionUpdated},
                          {"onRefreshStorePacks", OnStorePacks},
                          {"onRefreshConversionPath", OnRefreshConversionPath}};

// Packs contain remaining times, which depend on the clock.
const Subscription clockSet = Game::ClockSet.Subscribe([] { OnStorePacks(Game::Store.StorePacks); });

} // namespace
