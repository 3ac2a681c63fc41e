// Using and buying items, and shortening jobs.
#include "items/BoostUse.h"
#include "items/BoosterItems.h"
#include "map/KingdomTerrain.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Commanders.h"
#include "practice/Construction.h"
#include "practice/Events.h"
#include "practice/Jobs.h"
#include "practice/Mailbox.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::object FinishNow(Server &server, Node body) {
    const std::string type = ToUtf8(body["timerType"]);
    const int gold = ToInt32(body["goldCost"]);
    if (gold < 0 || Gold(server) < gold) return Failure("You don't have enough gold.");
    if (server.jobs.contains(type)) AddGold(server, -gold); // a second tap costs nothing
    server.FinishJob(type);
    return Success();
}

// The "slot" tells which builder's job ends; without one, it is the research.
json::object FinishForFree(Server &server, Node body) {
    server.FinishJob(!body["slot"] ? "research" : ToInt32(body["slot"]) == 2 ? "upgrade2" : "upgrade");
    return Success();
}

// Applies the effects of some items before the player pays, because most of them can fail. Empty on success, otherwise
// a reason that the client knows.
std::string_view ApplyBeforePayment(Server &server, Node item, Node body) {
    const std::string category = ToUtf8(item["category"]);
    if (category == "instantUpgrade") return RaiseCastle(server, ToInt32(item["level"]));
    if (category == "instantResearch") return GrantResearch(server, ToUtf8(item["type"]), ToInt32(item["level"]));
    if (category == "teleport" && ToUtf8(item["type"]) == "random") {
        json::value place = FindFreeTile(server, 200);
        while (WarZone::IsTileInForest(PlaceOf(place))) place = FindFreeTile(server, 200); // it would end a shield
        MoveCity(server, place);
    }
    if (category == "changeName") return Rename(server, body["name"]);
    if (category == "changeSide") ChangeSide(server);
    if (category == "peaceShield" && WarZone::IsTileInForest(Home(server)))
        return "Peace Shields don't work in the dark forest.";
    const int march = ToInt32(body["marchId"]);
    if ((category == "marchSpeedUp" && !SpeedUpMarch(server, march, ToDouble(item["multiplier"])))
        || (category == "marchRecall" && !RecallMarch(server, march)))
        return "The march has ended.";
    return "";
}

// Takes the items, or their price in gold. False if the player lacks them.
bool SpendItems(Server &server, const std::string &id, int amount, bool isBought, bool onlyChecks = false) {
    const Node price = Node(server.world.configuration["storeItems"])[id];
    const std::int64_t cost = std::int64_t{amount} * ToInt32(price);
    const int owned = ToInt32(Node(server.world.player["items"])[id]);
    if (amount < 1 || (isBought ? !price || Gold(server) < cost : owned < amount)) return false;
    if (onlyChecks) return true;
    if (isBought)
        AddGold(server, -static_cast<int>(cost));
    else
        AddItems(server, id, -amount);
    return true;
}

// The next `count` entries of a list. The player gets them if they are items.
json::array Loot(Server &server, int seed, int count, std::initializer_list<int> ids, bool areItems) {
    json::array loot;
    for (int i = 0; i < count; ++i) {
        const int id = ids.begin()[static_cast<std::size_t>(seed + i) % ids.size()];
        const int amount = areItems ? 1 + (seed + i) % 3 : 1;
        loot.push_back({{"id", std::to_string(id)}, {"amount", amount}});
        if (areItems) AddItems(server, std::to_string(id), amount);
    }
    return loot;
}

// Moves an end date later by so many seconds, counted from now if it has passed.
void Extend(json::object &entry, const char *key, std::int64_t seconds) {
    const auto end = Utils::GetDateValue(Node(entry.if_contains(key))).value_or(DateTime());
    const double left = std::max(0., ToSeconds(end - FrameLoop::UtcNow()));
    entry[key] = ServerTime(static_cast<std::int64_t>(left) + seconds);
}

std::string JobOfBoost(const QString &kind) { return "boost " + kind.toStdString(); }

void StartBoost(Server &server, const std::string &category, Node item) {
    const auto known = std::ranges::find(BoosterItemsData, QString::fromStdString(category), &BoosterItemData::Name);
    if (known == BoosterItemsData.end()) return;
    json::object &boosts = server.world.player["boosts"].as_object();
    const std::vector<QString> conflicts = GameManager::ConflictsOf(known->Name);
    for (const BoosterItemData &other : BoosterItemsData) {
        if (!std::ranges::count(conflicts, other.Name)) continue;
        boosts.erase(other.Kind.toStdString());
        server.FinishJob(JobOfBoost(other.Kind));
    }
    const std::string kind = known->Kind.toStdString(), job = JobOfBoost(known->Kind);
    const int percent = ToInt32(item["bonusValue"]);
    boosts[kind] = {{"finishAt", ServerTime(ToInt64(item["seconds"]))}, {"bonus", percent}};
    server.FinishJob(job); // the same boost, which this one replaces
    AddBonus(server, kind, percent);
    server.Schedule(job, ToDouble(item["seconds"]), [&server, kind, percent] { AddBonus(server, kind, -percent); });
    if (category == "peaceShield") StartPeaceShield(server, ToDouble(item["seconds"]));
    CountAction(server, {"use", category});
}

// Applies the effect of so many items. Returns what the client shows of it.
json::object ApplyItem(Server &server, Node item, int amount) {
    const std::string category = ToUtf8(item["category"]);
    const int seed = server.world.gifts += amount;
    if (category == "lootChest")
        return {{"lootItems", Loot(server, seed, std::min(amount * 3, 12), {101, 202, 251, 103, 505, 241, 825}, true)}};
    if (ToUtf8(item["type"]).starts_with("commanderPartsChest")) {
        AddItems(server, "501", amount * ToInt32(item["amount"]));
        return {};
    }
    if (category == "equipmentChest")
        return {{"chestEquipment",
                 Loot(server, seed, std::min(amount * ToInt32(item["amount"]), 12), {5, 12, 23, 31}, false)}};
    if (category == "suppliesChest")
        return {
            {"supplies", Loot(server, seed, std::min(amount * ToInt32(item["amount"]), 12), {1, 4, 7, 9, 12}, false)}};
    if (category == "fortMap") return SummonFort(server, ToInt32(item["level"]));
    GiveItems(server, item["gameItems"], amount);
    if (category == "vipTime") {
        json::object &vip = server.world.player["vip"].as_object();
        const bool wasActive = vip.contains("expireAt");
        Extend(vip, "expireAt", amount * ToInt64(item["seconds"]));
        ScheduleEndOfVip(server);
        server.Push("onRefreshVip", vip);
        if (!wasActive) RefreshQuests(server, "vip");
    }
    if (category == "refreshMissions") RefreshQuests(server, ToUtf8(item["type"]));
    if (category == "heroStamina") AddStamina(server, amount * ToInt64(item["amount"]));
    if (category == "bookmarkSlots") {
        json::value &places = server.world.player["bookmarkCapacity"];
        places = ToInt64(places) + amount * ToInt64(item["amount"]);
    }
    if (category == "gold") AddGold(server, amount * ToInt32(item["amount"]));
    StartBoost(server, category, item);
    if (category == "resources") AddResource(server, ToUtf8(item["resourceType"]), amount * ToInt64(item["quantity"]));
    if (category == "vipPoints") AddVipPoints(server, amount * ToInt64(item["amount"]));
    return {};
}

// A beginner's teleport takes only so much of each resource to another kingdom.
void LeaveResourcesBehind(Server &server) {
    const std::int64_t most = ToInt64(Node(server.world.configuration["limitJumpersResources"]));
    for (const int type : ResourcesTypes::OrderedResources) {
        const std::string resource = std::to_string(type);
        if (const std::int64_t amount = AmountOf(server, resource); amount > most)
            AddResource(server, resource, most - amount);
    }
}

json::object Use(Server &server, Node body) {
    const std::string id = ToUtf8(body["id"]);
    const int amount = std::max(1, ToInt32(body["amount"]));
    const Node destination = body["destination"];
    if (destination && !IsFree(server, destination)) return Failure("This place is taken.");
    const bool isBought = static_cast<bool>(body["spendGold"]);
    if (!SpendItems(server, id, amount, isBought, true)) return Failure("You don't have enough of this.");
    const Node item = Node(server.world.configuration["gameItems"])[id];
    if (const std::string_view reason = ApplyBeforePayment(server, item, body); !reason.empty()) return Refusal(reason);
    const bool leavesKingdom =
        destination && Game::m_Kingdoms.GetRealKingdomId(PlaceOf(destination)) != ToInt32(server.world.user["k"]);
    if (destination && !SpendAllianceTeleport(server, PlaceOf(destination)))
        return Failure("Your alliance has no teleport left.");
    SpendItems(server, id, amount, isBought);
    if (leavesKingdom && ToUtf8(item["type"]) == "beginner") LeaveResourcesBehind(server);
    if (destination) MoveCity(server, destination);
    const std::string category = ToUtf8(item["category"]);
    if (category == "lootCrateKey")
        return Success({{"loot", OpenChest(server, ToUtf8(item["type"]) == "GOLD", amount)}});
    if (category == "token") CountSpentTokens(server, id, amount);
    json::object message = ApplyItem(server, item, amount);
    if (category == "resetMarchPreset")
        server.world.player["presets"].as_object()["march"].as_object().erase(ToUtf8(body["slot"]));
    if (body["speedUpType"]) ShortenJob(server, ToUtf8(body["speedUpType"]), amount * ToDouble(item["seconds"]));
    return Success(std::move(message));
}

json::object UseItem(Server &server, Node body) {
    json::object reply = Use(server, body);
    if (ToInt32(reply["code"]) == 200) UseForCommanders(server, body, Node(std::as_const(reply).at("msg")));
    return reply;
}

json::object WatchVideo(Server &server, Node body) {
    const std::string sent = ToUtf8(body["speedUpType"]), type = sent == "equipment" ? "upgradeEquipment" : sent;
    const Node rules = server.world.configuration["videoAds"];
    const auto job = server.jobs.find(type);
    const double saved = job == server.jobs.end() ? 0 : job->second.TimeLeft() * ToDouble(rules["speedUpPercent"]);
    ShortenJob(server, type, std::clamp(saved, ToDouble(rules["min"]), ToDouble(rules["max"])));
    return Success();
}

json::object UseItems(Server &server, Node body) {
    for (const auto &[key, isBought] : {std::pair("items", false), std::pair("buyItems", true)})
        for (const json::value &entry : body[key].Elements()) {
            const std::string id = ToUtf8(Node(entry)["id"]);
            const int amount = ToInt32(Node(entry)["amount"]);
            if (!SpendItems(server, id, amount, isBought)) return Failure("You don't have enough of this.");
            ApplyItem(server, Node(server.world.configuration["gameItems"])[id], amount);
        }
    return Success();
}

json::object Purchase(Server &server, Node body) {
    const std::string id = ToUtf8(body["id"]);
    const int amount = std::max(1, ToInt32(body["amount"]));
    if (ToUtf8(body["store"]) == "alliance") {
        const int price = ToInt32(Node(server.world.configuration["allianceStoreItems"])[id]);
        const std::int64_t cost = std::int64_t{price} * amount;
        if (price < 1 || ToInt32(Node(server.world.player["alliancePoints"])["total"]) < cost)
            return Failure("You don't have enough points.");
        AddAlliancePoints(server, -static_cast<int>(cost), false);
    } else if (!SpendItems(server, id, amount, true)) {
        return Failure("You don't have enough gold.");
    }
    AddItems(server, id, amount);
    return Success();
}

// The black market's goods: four at a time; a refresh brings the next four.
struct Offer {
    int item, currency, price; // currencies 1 to 5 are resources, 6 is gold
};
constexpr Offer offers[] = {{103, 6, 60},  {202, 5, 3000},  {505, 6, 400}, {103, 5, 20000},
                            {251, 6, 70},  {212, 4, 60000}, {802, 6, 350}, {105, 2, 90000},
                            {283, 6, 700}, {222, 1, 40000}, {852, 6, 300}, {101, 3, 15000}};
constexpr const char *positions[] = {"firstItem", "secondItem", "thirdItem", "fourthItem"};

json::object NewOffers(int refreshes, int turn) {
    json::object market{{"refreshes", refreshes}, {"turn", turn}, {"day", Today()}}; // the last two are internal
    std::size_t next = static_cast<std::size_t>(turn) * std::size(positions);
    for (const char *position : positions) {
        const auto &[item, currency, price] = offers[next++ % std::size(offers)];
        market[position] = {{"itemId", std::to_string(item)}, {"currency", currency}, {"price", price}};
    }
    return market;
}

json::object GetMarket(Server &server, Node) { return Success({{"blackMarket", BlackMarket(server)}}); }

json::object RefreshMarket(Server &server, Node) {
    const Node rules = server.world.configuration["blackMarketStore"];
    const json::object market = BlackMarket(server);
    const int refreshes = ToInt32(Node(market.if_contains("refreshes")));
    const int price = std::min(refreshes * ToInt32(rules["step"]), ToInt32(rules["maxCost"]));
    if (Gold(server) < price) return Failure("You don't have enough gold.");
    if (price) AddGold(server, -price);
    server.world.player["blackMarket"] = NewOffers(refreshes + 1, ToInt32(Node(market.if_contains("turn"))) + 1);
    return GetMarket(server, {});
}

json::object BuyOffer(Server &server, Node body) {
    json::object market = BlackMarket(server);
    const std::string position = ToUtf8(body["position"]);
    const Node offer = Node(market.if_contains(position));
    const int price = ToInt32(offer["price"]), currency = ToInt32(offer["currency"]);
    if (!offer || ToInt32(offer["itemId"]) != ToInt32(body["itemId"]) || price != ToInt32(body["price"])
        || currency != ToInt32(body["currency"]))
        return Failure("This is no longer on offer.");
    if (currency == 6 ? Gold(server) < price : !Pay(server, json::value{{std::to_string(currency), price}}))
        return Failure("You don't have enough of this.");
    if (currency == 6) AddGold(server, -price);
    AddItems(server, ToUtf8(offer["itemId"]), 1);
    CountAction(server, {"blackMarket", "blackMarket"});
    market.erase(position); // sold
    server.world.player["blackMarket"] = market;
    return GetMarket(server, {});
}

} // namespace

void ScheduleEndsOfBoosts(Server &server) {
    for (const auto &entry : Node(server.world.player["boosts"]).Members()) {
        const std::string kind = entry.key(), job = JobOfBoost(QString::fromStdString(kind));
        const int percent = ToInt32(Node(entry.value())["bonus"]);
        const auto end = Utils::GetDateValue(Node(entry.value())["finishAt"]);
        if (!percent || !end || *end <= FrameLoop::UtcNow() || server.jobs.contains(job)) continue;
        server.ScheduleAt(job, *end, [&server, kind, percent] { AddBonus(server, kind, -percent); });
    }
}

json::object BlackMarket(Server &server) {
    json::value &market = server.world.player["blackMarket"];
    if (!market.is_object())
        market = NewOffers(0, 0);
    else if (const Node day = Node(market)["day"]; day && ToInt64(day) != Today())
        market = NewOffers(0, ToInt32(Node(market)["turn"]) + 1);
    return market.get_object();
}

static const Routes routes = {
    {"city.cityHandler.useFreeSpeedUp", FinishForFree},
    {"city.cityHandler.instantSpeedup", FinishNow},
    {"city.cityHandler.useItem", UseItem},
    {"city.cityHandler.useItems", UseItems},
    {"city.cityHandler.rewardVideoAdd", WatchVideo},
    {"city.storeItemsHandler.purchaseItem", Purchase},
    {"city.blackMarketHandler.init", GetMarket},
    {"city.blackMarketHandler.refresh", RefreshMarket},
    {"city.blackMarketHandler.purchaseItem", BuyOffer},
};

} // namespace practice
