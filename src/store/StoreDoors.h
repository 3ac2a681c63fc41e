// Opens windows of the store, for other subsystems.
#pragma once
#include "state/Unclaimed.h"
#include <optional>

enum class StoreSection : std::int32_t;
enum class StoreTab : std::int32_t;
struct ItemModel;

namespace StoreDoors {

void OpenStore();
void OpenSection(StoreSection section, const QString &packId = {}); // scrolls to the pack, if given
void OpenPack(const QString &packId);                               // in its section, or else in full screen
void OpenTab(StoreTab tab);
void OpenVip(std::optional<int> level = {}); // shows that level, or the player's own
void OpenVipShop(int itemId = 0);            // scrolls to that item, if given
void OpenWebShop();                          // in the browser, signed in as this player
void BuyEventPass(const std::vector<ItemModel> &rewards, const QString &packId);

std::vector<Unclaimed> UnclaimedLoot();   // of subscriptions, today
std::vector<Unclaimed> UnclaimedReward(); // for today's login
std::vector<Unclaimed> UnclaimedVip();    // today's points and chest

} // namespace StoreDoors
