// What is used and bought, and the jobs that end sooner for it.
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "practice/Jobs.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::object FinishNow(Server &server, Node body) {
    const std::string type = ToUtf8(body["timerType"]);
    const int gold = ToInt32(body["goldCost"]);
    if (gold < 0 || Gold(server) < gold) return Failure("There is not enough gold.");
    if (server.jobs.contains(type)) AddGold(server, -gold); // a second tap costs nothing
    server.Finish(type);
    return Success();
}

// What the player may end for nothing is told by its builder, or else is the research.
json::object FinishForFree(Server &server, Node body) {
    server.Finish(!body["slot"] ? "research" : ToInt32(body["slot"]) == 2 ? "upgrade2" : "upgrade");
    return Success();
}

// What the player pays with: so many of the item, or the gold that they cost.
bool Take(Server &server, const std::string &id, int amount, bool isBought) {
    const Node price = Node(server.world.configuration["storeItems"])[id];
    const std::int64_t cost = std::int64_t{amount} * ToInt32(price);
    const int owned = ToInt32(Node(server.world.player["items"])[id]);
    if (amount < 1 || (isBought ? !price || Gold(server) < cost : owned < amount)) return false;
    if (isBought)
        AddGold(server, -static_cast<int>(cost));
    else
        AddItems(server, id, -amount);
    return true;
}

void Give(Server &server, Node item, int amount) {
    const std::string category = ToUtf8(item["category"]);
    if (category == "resources") AddResource(server, ToUtf8(item["resourceType"]), amount * ToInt64(item["quantity"]));
    if (category == "vipPoints") {
        json::value &points = server.world.player["vip"].as_object()["points"];
        points = ToInt64(points) + amount * ToInt64(item["amount"]);
        server.Push("onRefreshVip", ToText(server.world.player["vip"]));
    }
}

json::object UseItem(Server &server, Node body) {
    const std::string id = ToUtf8(body["id"]);
    const int amount = std::max(1, ToInt32(body["amount"]));
    const Node destination = body["destination"];
    if (destination && !IsFree(server, destination)) return Failure("The tile is taken.");
    if (!Take(server, id, amount, static_cast<bool>(body["spendGold"]))) return Failure("The player lacks it.");
    if (destination) MoveCity(server, destination);
    const Node item = Node(server.world.configuration["gameItems"])[id];
    const std::string category = ToUtf8(item["category"]);
    if (category == "lootCrateKey")
        return Success({{"loot", OpenChest(server, ToUtf8(item["type"]) == "GOLD", amount)}});
    Give(server, item, amount);
    if (category == "marchSpeedUp") HurryArmy(server, ToInt32(body["marchId"]), ToDouble(item["multiplier"]));
    if (category == "marchRecall") TurnBack(server, ToInt32(body["marchId"]));
    if (category == "resetMarchPreset")
        server.world.player["presets"].as_object()["march"].as_object().erase(ToUtf8(body["slot"]));
    ShortenJob(server, ToUtf8(body["speedUpType"]), amount * ToDouble(item["seconds"]));
    return Success();
}

json::object SavePreset(Server &server, Node body) {
    if (ToUtf8(body["type"]) == "march")
        server.world.player["presets"].as_object()["march"].as_object()[ToUtf8(body["slot"])] = {
            {"name", *body["name"]}, {"preset", *body["preset"]}};
    return Success();
}

json::object WatchVideo(Server &server, Node body) {
    const std::string type = ToUtf8(body["speedUpType"]);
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
            if (!Take(server, id, amount, isBought)) return Failure("The player lacks it.");
            Give(server, Node(server.world.configuration["gameItems"])[id], amount);
        }
    return Success();
}

json::object Purchase(Server &server, Node body) {
    const std::string id = ToUtf8(body["id"]);
    const int amount = std::max(1, ToInt32(body["amount"]));
    if (!body["store"] && !Take(server, id, amount, true)) return Failure("The player lacks the gold.");
    AddItems(server, id, amount);
    return Success();
}

} // namespace

const std::vector<Route> itemRoutes = {
    {"city.cityHandler.useFreeSpeedUp", FinishForFree},
    {"city.cityHandler.instantSpeedup", FinishNow},
    {"city.cityHandler.useItem", UseItem},
    {"city.cityHandler.useItems", UseItems},
    {"city.cityHandler.rewardVideoAdd", WatchVideo},
    {"city.storeItemsHandler.purchaseItem", Purchase},
    {"city.presetsHandler.save", SavePreset},
};

} // namespace practice
