// The windows of the store that other subsystems lead to.
#pragma once
#include <QString>
#include <optional>
#include <vector>

enum class StoreSection : std::int32_t;
enum class StoreTab : std::int32_t;
struct ItemModel;

namespace StoreDoors {

void OpenStore();
void OpenSection(StoreSection section, const QString &packId = {}); // and there at a pack if one is named
void OpenPack(const QString &packId);                               // wherever it is sold
void OpenEvent(StoreTab storeTab);                                  // the gold rush or the chain of deals
void OpenVip(std::optional<int> level = {});                        // what that level brings, or the player's own
void OpenVipShop(int itemId = 0);                                   // where that item is offered
void OpenWebShop();                                                 // in the browser, as this player
void BuyEventPass(const std::vector<ItemModel> &rewards, const QString &packId);

} // namespace StoreDoors
