// The commands whose effect the player sees: what is built, trained, used and bought.
#include "platform/FrameLoop.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

// A job ends by itself; a world that is gone has none.
void Finish(Server &server, const std::string &job) {
    const auto running = server.jobs.find(job);
    if (running == server.jobs.end()) return;
    const auto finish = std::move(running->second.finish);
    server.jobs.erase(running);
    finish();
}

void Start(Server &server, const std::string &job, double seconds, std::function<void()> finish) {
    server.jobs[job] = {FrameLoop::After(seconds, [&server, job] { Finish(server, job); }), std::move(finish)};
}

void AddItems(Server &server, const std::string &id, int amount) {
    json::object &items = server.world.player["items"].as_object();
    const int left = std::max(0, ToInt32(Node(items.if_contains(id))) + amount);
    items[id] = left;
    server.Push("onRefreshItems", ToText(json::object{{"items", {{id, left}}}}));
}

void AddGold(Server &server, int amount) {
    json::value &gold = server.world.player["gold"].as_object()["amount"];
    gold = std::max(0, ToInt32(gold) + amount);
    server.Push("onRefreshGold", ToText(json::object{{"gold", server.world.player["gold"]}}));
}

void Build(Server &server, std::size_t tile, int type, int level) {
    json::array &buildings = server.world.player["buildings"].as_array();
    if (tile >= buildings.size()) return;
    if (level)
        buildings[tile] = json::object{{"type", type}, {"level", level}};
    else
        buildings[tile] = nullptr;
    server.Push("onRefreshBuildings", ToText(json::array{json::array{tile, type, level}}));
}

json::object StartUpgrade(Server &server, Node body) {
    const int tile = ToInt32(body["tile_id"]), type = ToInt32(body["type_id"]);
    const Node old = Node(server.world.player["buildings"]).At(tile);
    const int level = ToInt32(old["level"]) + 1;
    const Node definition = Node(server.world.configuration["buildings"])[std::to_string(type)]["levels"];
    const int seconds = ToInt32(definition[std::to_string(level)]["time"]);
    if (!seconds) return Failure("There is no such building.");
    const bool second = ToInt32(body["slot"]) == 2;
    const std::string job = second ? "upgrade2" : "upgrade";
    if (server.jobs.contains(job)) return Failure("The builder is busy.");
    server.Push(
        second ? "onRefreshUpgrade2Timer" : "onRefreshUpgradeTimer",
        ToText(json::object{
            {"tile_id", tile}, {"type_id", type}, {"level", level}, {"time_left", seconds}, {"real_time", seconds}}));
    Start(server, job, seconds, [&server, tile, type, level, second] {
        Build(server, tile, type, level);
        server.Push(second ? "onUpgrade2TimerFinished" : "onUpgradeTimerFinished", "{}");
    });
    return Success();
}

json::object InstantBuild(Server &server, Node body) {
    Build(server, ToInt32(body["tile_id"]), ToInt32(body["type_id"]), ToInt32(body["level"]));
    return Success();
}

json::object Demolish(Server &server, Node body) {
    const int tile = ToInt32(body["tileId"]);
    Build(server, tile, ToInt32(Node(server.world.player["buildings"]).At(tile)["type"]), 0);
    return Success();
}

void AddTroops(Server &server, const std::string &tier, const std::string &type, int amount) {
    json::object &troops = server.world.events["onRefreshTroops"].as_object()["troops"].as_object();
    json::value &ofTier = troops[tier];
    if (!ofTier.is_object()) ofTier = json::object();
    json::value &count = ofTier.as_object()[type];
    count = std::max(0, ToInt32(count.is_null() ? Node() : Node(count)) + amount);
    server.Push("onRefreshTroops", ToText(server.world.events["onRefreshTroops"]));
}

json::object Train(Server &server, Node body) {
    const std::string tier = ToUtf8(body["tier"]), type = ToUtf8(body["type"]);
    const int amount = ToInt32(body["amount"]);
    const auto finish = [&server, tier, type, amount, from = ToUtf8(body["upgradeFrom"])] {
        if (!from.empty()) AddTroops(server, from, type, -amount);
        AddTroops(server, tier, type, amount);
    };
    if (const int gold = ToInt32(body["goldCost"])) {
        AddGold(server, -gold);
        finish();
        return Success();
    }
    if (server.jobs.contains("train")) return Failure("The barracks are busy.");
    int each = 1;
    for (const json::value &troop : Node(server.world.configuration["troops"]).Elements())
        if (ToUtf8(Node(troop)["tier"]) == tier && ToUtf8(Node(troop)["type"]) == type)
            each = std::max(1, ToInt32(Node(troop)["trainRequirements"]["time"]));
    json::object timer = body->as_object();
    timer["time_left"] = timer["real_time"] = each * amount;
    server.Push("onRefreshTrainTimer", ToText(timer));
    Start(server, "train", each * amount, [&server, finish] {
        finish();
        server.Push("onFinishTrainTimer", "{}");
    });
    return Success();
}

json::object FinishNow(Server &server, Node body) {
    const int gold = ToInt32(body["goldCost"]);
    if (gold) AddGold(server, -gold);
    const std::string job = ToUtf8(body["timerType"]);
    Finish(server, !job.empty() ? job : ToInt32(body["slot"]) == 2 ? "upgrade2" : body["slot"] ? "upgrade" : "train");
    return Success();
}

json::object UseItem(Server &server, Node body) {
    const std::string id = ToUtf8(body["id"]);
    const int amount = std::max(1, ToInt32(body["amount"]));
    const Node item = Node(server.world.configuration["gameItems"])[id];
    if (!item) return Failure("There is no such item.");
    if (body["spendGold"])
        AddGold(server, -amount * ToInt32(Node(server.world.configuration["storeItems"])[id]));
    else
        AddItems(server, id, -amount);
    if (ToUtf8(item["category"]) == "resources") {
        const std::string type = ToUtf8(item["resourceType"]);
        json::value &resource = server.world.events["onRefreshResources"].as_object()[type];
        resource.as_object()["amount"] = ToInt64(Node(resource)["amount"]) + amount * ToInt64(item["quantity"]);
        server.Push("onRefreshResources", ToText(json::object{{type, resource}}));
    }
    return Success();
}

json::object Purchase(Server &server, Node body) {
    const std::string id = ToUtf8(body["id"]);
    const int amount = std::max(1, ToInt32(body["amount"]));
    if (!body["store"]) AddGold(server, -amount * ToInt32(Node(server.world.configuration["storeItems"])[id]));
    AddItems(server, id, amount);
    return Success();
}

json::object GetMonster(Server &server, Node) {
    return Success({{"k", server.world.user["k"]}, {"x", 318}, {"y", 476}});
}

json::object IsMonumentGathered(Server &, Node) { return Success({{"gathered", false}}); }

} // namespace

const std::vector<Route> cityRoutes = {
    {"city.cityHandler.startUpgrade", StartUpgrade},
    {"city.cityHandler.instantBuild", InstantBuild},
    {"city.cityHandler.instantDemolish", Demolish},
    {"city.cityHandler.startTrain", Train},
    {"city.cityHandler.instantTrain", Train},
    {"city.cityHandler.useFreeSpeedUp", FinishNow},
    {"city.cityHandler.instantSpeedup", FinishNow},
    {"city.cityHandler.useItem", UseItem},
    {"city.storeItemsHandler.purchaseItem", Purchase},
    {"map.mapHandler.getMonster", GetMonster},
    {"map.mapHandler.isMonumentGathered", IsMonumentGathered},
};

} // namespace practice
