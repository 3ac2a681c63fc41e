// Requests to use items. All kinds share one route, but have different parameters.
#pragma once
#include "net/RequestManager.h"

class Item;
class QueueTimer;

namespace RequestManager {

// Uses an item. If the player buys it at the same time ("spendGold"), its price counts as spent until the reply.
Routine<Response> SendItemUse(std::string route, json::object body);
// Declares such a request, as Operation does for others.
template<class... Forms> class ItemOperation : public Operation<Forms...> {
  public:
    constexpr explicit ItemOperation(Forms... forms)
        : Operation<Forms...>(SendItemUse, "city.cityHandler.useItem", forms...) {}
};

// `timer` is the job that a speed-up shortens, `name` the new name for a rename. `extraParams` are added last.
Routine<Response> UseItem(const Item &item, uint amount, const QueueTimer *timer = nullptr, bool getAndUse = false,
                          const QString &name = {}, const json::object &extraParams = {});
inline constexpr ItemOperation UseItemMarchRecall(Text("id"), Number<std::uint64_t>("marchId"),
                                                  TrueWhen("isAllianceMarch"), TrueWhen("spendGold"));
Routine<Response> UseItemTeleport(const QString &id, int x, int y, bool getAndUse);
inline constexpr ItemOperation UseItemResetHeroSkillPoints(Text("id"), Number<uint>("commanderId"),
                                                           TrueWhen("spendGold"));
inline constexpr ItemOperation UseItemResetCommanderSkillPoints(Text("id"), Number<uint>("commanderId"));
inline constexpr ItemOperation UsePresetItem(Text("id"), Digits<int>("slot"), Optional(Number<uint>("commanderId")),
                                             TrueWhen("spendGold"));
Routine<Response> UsePresetItemHero(const QString &itemId, int slotIndex, uint commanderId, bool getAndUse = false);
inline constexpr ItemOperation JoinArena(Text("id"), Object("troops"));

using ItemCounts = std::vector<std::pair<int, uint>>; // by item id
Routine<Response> PurchaseUseResourceItems(const ItemCounts &useItems, const ItemCounts &buyItems);

} // namespace RequestManager
