// Pushes about the store: VIP, subscriptions, the packs on offer, the conversion path.
#include "city/City.h"
#include "localization/ScriptLocalization.h"
#include "net/PushHandlers.h"
#include "state/Game.h"
#include "store/PlayerStore.h"
#include "store/StoreEvents.h"
#include "store/StoreOffers.h"
#include "store/vip/UIWindowVip.h"
#include "ui/celebration/UITriumph.h"

using namespace GameManager;

namespace {

void OnRefreshVip(Node data) {
    const std::uint32_t oldLevel = std::exchange(Game::Store.VipState, VIPState(data)).Level,
                        level = Game::Store.VipState.Level;
    if (level > oldLevel && Game::GameLoaded)
        UITriumph::Show({.title = ScriptLocalization::VipDialogProgressBar().replace("{LEVEL}", QString::number(level)),
                         .text = VipLevelBenefit::GainsOf(oldLevel, level),
                         .sprite = "vip",
                         .series = "vip"});
    UpdateVipData();
    OnUpdateVipShop();
    Game::UpdateMarchesCapacity();
    if (level != oldLevel) UpdateStorePacks(); // each level has its own pack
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

} // namespace
