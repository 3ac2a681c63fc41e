#include "practice/Belongings.h"
#include "commanders/Hero.h"
#include "practice/Server.h"
#include "research/TroopsData.h"
#include "state/Resource.h"

namespace practice {

using namespace ConvertJson;

void AddItems(Server &server, const std::string &id, int amount) {
    if (id == "61") return AddGold(server, amount);
    json::object &items = server.world.player["items"].as_object();
    const int left = std::max(0, ToInt32(Node(items.if_contains(id))) + amount);
    items[id] = left;
    server.Push("onRefreshItems", ToText(json::object{{"items", {{id, left}}}}));
}

void AddTroops(Server &server, const std::string &tier, const std::string &type, int amount) {
    json::object &troops = server.world.events["onRefreshTroops"].as_object()["troops"].as_object();
    json::value &ofTier = troops[tier];
    if (!ofTier.is_object()) ofTier = json::object();
    json::value &count = ofTier.as_object()[type];
    count = std::max(0, ToInt32(count.is_null() ? Node() : Node(count)) + amount);
    server.Push("onRefreshTroops", ToText(server.world.events["onRefreshTroops"]));
}

void AddGold(Server &server, int amount) {
    json::value &gold = server.world.player["gold"].as_object()["amount"];
    gold = std::max(0, ToInt32(gold) + amount);
    server.Push("onRefreshGold", ToText(json::object{{"gold", server.world.player["gold"]}}));
}

void AddPower(Server &server, std::int64_t amount) {
    if (!amount) return;
    json::value &power = server.world.user["power"];
    power = std::max<std::int64_t>(0, ToInt64(power) + amount);
    server.Push("onRefreshPower", ToText(json::object{{"power", power}}));
}

// The client's own catalogue may not be there: the server can run alone.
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
    server.Push("onRefreshAlliancePoints", ToText(points));
}

int Gold(const Server &server) { return ToInt32(Node(server.world.player.if_contains("gold"))["amount"]); }

std::string FindItem(const Server &server, std::string_view category) {
    for (const auto &[id, item] : Node(server.world.configuration.if_contains("gameItems")).Members())
        if (ToUtf8(Node(item)["category"]) == category) return id;
    return {};
}

// Up to date, as the client counts it.
static json::object &Resource(Server &server, const std::string &type) {
    json::value &entry = server.world.events["onRefreshResources"].as_object()[type];
    json::object &resource = entry.as_object();
    json::value &since = resource["since"]; // ours alone
    const double now = FrameLoop::Now(), last = since.is_double() ? since.get_double() : server.world.began;
    const ::Resource income{Node(static_cast<const json::value &>(entry))};
    const double grown = (now - last) / 3600 * (static_cast<double>(income.OverallHourlyIncome) - income.Upkeep);
    const auto amount = ToInt64(resource["amount"]), capacity = static_cast<std::int64_t>(income.Capacity);
    resource["amount"] = std::max(amount, std::min<std::int64_t>(amount + std::llround(grown), capacity));
    since = now;
    return resource;
}

void AddResource(Server &server, const std::string &type, std::int64_t amount) {
    json::object &resource = Resource(server, type);
    resource["amount"] = std::max<std::int64_t>(0, ToInt64(resource["amount"]) + amount);
    server.Push("onRefreshResources", ToText(json::object{{type, resource}}));
}

bool AddStamina(Server &server, std::int64_t amount) {
    json::value &entry = server.world.player["stamina"];
    json::object &stamina = entry.as_object();
    json::value &since = stamina["since"]; // ours alone
    const double now = FrameLoop::Now(), last = since.is_double() ? since.get_double() : server.world.began;
    const int perSecond = HeroStamina(Node(static_cast<const json::value &>(entry))).Production / 3600;
    const std::int64_t had = ToInt64(stamina["amount"]), grown = std::llround(std::floor(now - last)) * perSecond,
                       has = std::max(had, std::min(had + grown, ToInt64(stamina["capacity"])));
    if (has + amount < 0) return false;
    stamina["amount"] = has + amount;
    stamina["updatedAt"] = ServerTime();
    since = now;
    server.Push("onRefreshStamina", ToText(stamina));
    return true;
}

bool Pay(Server &server, Node resources) {
    for (const auto &[type, amount] : resources.Members())
        if (ToInt64(Resource(server, type)["amount"]) < ToInt64(amount)) return false;
    for (const auto &[type, amount] : resources.Members()) AddResource(server, type, -ToInt64(amount));
    return true;
}

} // namespace practice
