#include "items/ItemRequests.h"
#include "items/ItemsHandler.h"
#include "marches/MarchTimers.h"
#include "store/Spending.h"

namespace RequestManager {

static constexpr ItemOperation Use{WholeBody()};

static std::int64_t PriceOf(const ItemCounts &items) {
    std::int64_t gold = 0;
    for (const auto &[id, amount] : items) gold += std::int64_t{Game::m_Items.storeItemsDict.Get(id)} * amount;
    return gold;
}

Routine<Response> SendItemUse(std::string route, json::object body) {
    ItemCounts bought;
    if (body.contains("spendGold")) {
        const Node amount = body.if_contains("amount");
        bought.emplace_back(ConvertJson::ToInt32(body.at("id")), amount ? ConvertJson::ToUInt32(amount) : 1);
    }
    return GameManager::ForGold(PriceOf(bought), Command(std::move(route), std::move(body)));
}

Routine<Response> UseItem(const Item &item, uint amount, const QueueTimer *timer, bool getAndUse, const QString &name,
                          const json::object &extraParams) {
    json::object body{{"id", ToWire(item.Id())}, {"amount", std::to_string(amount)}};
    const BaseItem *kind = item.itemData.get();
    if (dynamic_cast<const BaseItemSpeedUp *>(kind)) {
        const QString type = timer ? timer->GetStringType() : QString();
        if (!type.isEmpty()) body["speedUpType"] = ToWire(type);
    } else if (const auto *march = dynamic_cast<const MarchTimer *>(timer);
               march && dynamic_cast<const BaseItemMarchSpeedUp *>(kind)) {
        body["speedUpType"] = "marchSpeedUp";
        if (march->MarchID) body["marchId"] = ToWire(march->MarchID);
    }
    if (kind->ServerCategory == "changeName") body["name"] = ToWire(name);
    if (getAndUse) body["spendGold"] = true;
    for (const auto &parameter : extraParams) body[parameter.key()] = parameter.value();
    return Use(body);
}

Routine<Response> UseItemTeleport(const QString &id, int x, int y, bool getAndUse) {
    json::object body{{"id", ToWire(id)}, {"destination", {{"x", std::to_string(x)}, {"y", std::to_string(y)}}}};
    if (getAndUse) body["spendGold"] = true;
    return Use(body);
}

Routine<Response> UsePresetItemHero(const QString &itemId, int slotIndex, uint commanderId, bool getAndUse) {
    json::object body{{"id", ToWire(itemId)}, {"slot", std::to_string(slotIndex)}};
    if (getAndUse) body["spendGold"] = true;
    body["commanderId"] = commanderId;
    return Use(body);
}

Routine<Response> PurchaseUseResourceItems(const ItemCounts &useItems, const ItemCounts &buyItems) {
    json::object body;
    for (const auto &[key, items] : {std::pair("items", &useItems), std::pair("buyItems", &buyItems)}) {
        json::array list;
        for (const auto &[id, amount] : *items)
            list.push_back({{"id", std::to_string(id)}, {"amount", std::to_string(amount)}});
        if (!list.empty()) body[key] = std::move(list);
    }
    return GameManager::ForGold(PriceOf(buyItems), Command("city.cityHandler.useItems", std::move(body)));
}

} // namespace RequestManager
