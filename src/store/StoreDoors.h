// Opens windows of the store, for other subsystems.
#pragma once
#include <QString>
#include <optional>
#include <vector>

enum class StoreSection : std::int32_t;
enum class StoreTab : std::int32_t;
struct ItemModel;

namespace StoreDoors {

void OpenStore();
void OpenSection(StoreSection section, const QString &packId = {}); // scrolls to the pack, if given
void OpenPack(const QString &packId);                               // in its section, or else in full screen
void OpenTab(StoreTab tab);
void OfferDailyReward(); // by a notice, until it is collected: not everybody looks for gifts in the store
void OpenVip(std::optional<int> level = {}); // shows that level, or the player's own
void OpenVipShop(int itemId = 0);            // scrolls to that item, if given
void OpenWebShop();                          // in the browser, signed in as this player
void BuyEventPass(const std::vector<ItemModel> &rewards, const QString &packId);
void OfferDailyLoot(); // by notices: what a subscriber doesn't collect on the day is lost

} // namespace StoreDoors
