#include "practice/Belongings.h"
#include "bonuses/SentBonuses.h"
#include "practice/Server.h"
#include "research/TroopsData.h"
#include "state/Resource.h"

namespace practice {

using namespace ConvertJson;

void AddItems(Server &server, const std::string &id, int amount) {
    if (id == "61") return AddGold(server, amount);
    const Node item = Node(server.world.configuration.if_contains("gameItems"))[id];
    if (std::string kind = ToUtf8(item["category"]); kind.ends_with("Pack")) { // replaced by its contents
        kind.resize(kind.size() - std::string_view("Pack").size());
        return AddItems(server, FindItem(server, kind), amount * ToInt32(item["amount"]));
    }
    if (ToUtf8(item["category"]) == "troopsItem") { // they join the army at once
        TroopsData troops;
        troops.AddTroop(ToUInt32(item["tier"]), ToUInt32(item["type"]), amount * ToInt32(item["amount"]));
        return AddTroops(server, troops);
    }
    json::object &items = server.world.player["items"].as_object();
    const int left = std::max(0, ToInt32(Node(items.if_contains(id))) + amount);
    items[id] = left;
    server.Push("onRefreshItems", {{"items", {{id, left}}}});
}

void GiveItems(Server &server, Node items, int times) {
    for (const json::value &item : items.Elements())
        AddItems(server, ToUtf8(Node(item)["id"]), times * ToInt32(Node(item)["amount"]));
}

void AddGold(Server &server, int amount) {
    json::value &gold = server.world.player["gold"].as_object()["amount"];
    gold = std::max(0, ToInt32(gold) + amount);
    server.Push("onRefreshGold", {{"gold", server.world.player["gold"]}});
}

void AddPower(Server &server, std::int64_t amount) {
    if (!amount) return;
    json::value &power = server.world.user["power"];
    power = std::max<std::int64_t>(0, ToInt64(power) + amount);
    server.Push("onRefreshPower", {{"power", power}});
}

static std::optional<SentBonuses::Type> BonusType(std::string_view name) {
    using enum SentBonuses::Type;
    static constexpr std::pair<std::string_view, SentBonuses::Type> types[] = {
        {"constructionSpeed", Construction},
        {"researchSpeed", Research},
        {"trainingSpeed", TroopTraining},
        {"foodProduction", FoodProduction},
        {"stoneProduction", StoneProduction},
        {"ironProduction", IronProduction},
        {"woodProduction", WoodProduction},
        {"resourceProduction", ResourceProduction},
        {"troopLoad", TroopLoad},
        {"marchSpeed", MarchSpeed},
        {"tradeMarchSpeed", TradeMarchSpeed},
        {"gatheringMarchSpeed", GatheringMarchSpeed},
        {"monsterMarchSpeed", MonsterMarchSpeed},
        {"gatheringSpeed", Gathering},
        {"goldGathering", GoldGatheringSpeed},
        {"troopAttack", TroopAttack},
        {"troopHealth", TroopHealth},
        {"troopDefense", TroopDefense},
        {"infantryAttack", InfantryAttack},
        {"infantryDefense", InfantryDefense},
        {"infantryHealth", InfantryHealth},
        {"rangedAttack", RangedAttack},
        {"rangedDefense", RangedDefense},
        {"rangedHealth", RangedHealth},
        {"cavalryAttack", CavalryAttack},
        {"cavalryDefense", CavalryDefense},
        {"cavalryHealth", CavalryHealth},
        {"siegeAttack", SiegeAttack},
        {"siegeDefense", SiegeDefense},
        {"troopAttackDebuff", TroopAttackDebuff},
        {"troopHealthDebuff", TroopHealthDebuff},
        {"troopDefenseDebuff", TroopDefenseDebuff},
        {"infantryHealthDebuff", InfantryHealthDebuff},
        {"rangedHealthDebuff", RangedHealthDebuff},
        {"cavalryHealthDebuff", CavalryHealthDebuff},
        {"rallyMarchSpeed", RallyMarchSpeed},
        {"rallyMarchSpeedDebuff", RallyMarchSpeedDebuff},
        {"suppliesActiveTime", SuppliesActiveTime},
        {"silverProduction", SilverProduction},
        {"upkeepReduction", UpkeepReduction},
        {"marchSize", MarchSize},
        {"moreLordXp", CommanderXp},
        {"troopHealingSpeed", TroopHealing},
        {"trainingCapacity", TrainCapacity},
        {"staminaRecoverySpeed", StaminaRecoverySpeed},
        {"allianceDonationsCapacity", AllianceDonateBonus}};
    const auto known = std::ranges::find(types, name, [](const auto &entry) { return entry.first; });
    return known == std::end(types) ? std::nullopt : std::optional(known->second);
}

void AddBonus(Server &server, std::string_view name, int percent) {
    if (name.ends_with('2')) name.remove_suffix(1); // the same bonus from a later research
    const auto type = BonusType(name);
    if (!type || !percent) return;
    if (*type == SentBonuses::StaminaRecoverySpeed) AddStamina(server, 0); // adds what was regained at the old rate
    json::object &bonuses = server.world.events["onRefreshBonuses"].as_object();
    json::value &sum = bonuses[std::to_string(*type)];
    sum = ToInt32(Node(std::as_const(sum))) + percent;
    server.Push("onRefreshBonuses", bonuses);
    const auto raise = [&](int resource, const char *key) {
        const std::string id = std::to_string(resource);
        AddResource(server, id, 0); // adds what was produced at the old rate
        json::value &bonus = server.world.events["onRefreshResources"].as_object()[id].as_object()[key];
        bonus = ToInt32(Node(std::as_const(bonus))) + percent;
        AddResource(server, id, 0);
    };
    for (const int resource : ResourcesTypes::OrderedResources)
        if (name == "resourceProduction"
            || name == std::string(ResourcesTypes::stringId[static_cast<std::size_t>(resource)]) + "Production")
            raise(resource, "productionBonus");
    if (*type == SentBonuses::UpkeepReduction) raise(ResourcesTypes::FOOD, "upkeepReductionBonus");
}

// Doesn't use the client's catalogue, since the server can run alone.
std::int64_t PowerOf(const Server &server, const TroopsData &troops) {
    std::int64_t power = 0;
    for (const json::value &entry : Node(server.world.configuration.if_contains("troops")).Elements()) {
        const Node troop(entry);
        power += ToInt64(troop["power"]) * troops.Count(ToUInt32(troop["tier"]), ToUInt32(troop["type"]));
    }
    return power;
}

void AddAlliancePoints(Server &server, int amount, bool areFromHelping) {
    json::object &points = server.world.player["alliancePoints"].as_object();
    for (const char *key : {"total", "pointsFromHelping"})
        if (areFromHelping || std::string_view(key) == "total") points[key] = ToInt32(points[key]) + amount;
    server.Push("onRefreshAlliancePoints", points);
}

int Gold(const Server &server) { return ToInt32(Node(server.world.player.if_contains("gold"))["amount"]); }

std::string FindItem(const Server &server, std::string_view category) {
    for (const auto &[id, item] : Node(server.world.configuration.if_contains("gameItems")).Members())
        if (ToUtf8(Node(item)["category"]) == category) return id;
    return {};
}

// When a growing amount was last updated; internal to this server.
static double LastUpdate(const Server &server, const json::object &growing) {
    const json::value *since = growing.if_contains("since");
    return since ? since->as_double() : server.world.began;
}

// Updates the amount in the same way as the client.
static json::object &Resource(Server &server, const std::string &type) {
    json::value &entry = server.world.events["onRefreshResources"].as_object()[type];
    json::object &resource = entry.as_object();
    const double now = FrameLoop::Now(), last = LastUpdate(server, resource);
    const ::Resource income{Node(static_cast<const json::value &>(entry))};
    const double grown = (now - last) / 3600 * (static_cast<double>(income.OverallHourlyIncome) - income.Upkeep);
    const auto before = ToInt64(resource["amount"]), capacity = static_cast<std::int64_t>(income.Capacity),
               after = std::max<std::int64_t>(before + std::llround(grown), 0);
    resource["amount"] = after < before ? after : std::max(before, std::min(after, capacity));
    resource["since"] = now;
    return resource;
}

std::int64_t AmountOf(Server &server, const std::string &type) { return ToInt64(Resource(server, type)["amount"]); }

void AddResource(Server &server, const std::string &type, std::int64_t amount) {
    json::object &resource = Resource(server, type);
    resource["amount"] = std::max<std::int64_t>(0, ToInt64(resource["amount"]) + amount);
    server.Push("onRefreshResources", {{type, resource}});
}

bool AddStamina(Server &server, std::int64_t amount) {
    json::value &entry = server.world.player["stamina"];
    json::object &stamina = entry.as_object();
    const double now = FrameLoop::Now(), last = LastUpdate(server, stamina);
    const Node bonus = Node(server.world.events["onRefreshBonuses"])[std::to_string(SentBonuses::StaminaRecoverySpeed)];
    const double perHour = std::nearbyint(ToDouble(stamina["production"]) * (100 + ToDouble(bonus)) / 100);
    const int perSecond = static_cast<int>(perHour) / 3600;
    const std::int64_t had = ToInt64(stamina["amount"]), grown = std::llround(std::floor(now - last)) * perSecond,
                       has = std::max(had, std::min(had + grown, ToInt64(stamina["capacity"])));
    if (has + amount < 0) return false;
    stamina["amount"] = has + amount;
    stamina["updatedAt"] = ServerTime();
    stamina["since"] = now;
    server.Push("onRefreshStamina", stamina);
    return true;
}

bool Pay(Server &server, Node resources) {
    for (const auto &[type, amount] : resources.Members())
        if (AmountOf(server, type) < ToInt64(amount)) return false;
    for (const auto &[type, amount] : resources.Members()) AddResource(server, type, -ToInt64(amount));
    return true;
}

} // namespace practice
