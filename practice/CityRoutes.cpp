// The commands whose effect the player sees: what is built, trained, used and bought.
#include "practice/Construction.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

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

void SetBuilding(Server &server, int tile, json::value building) {
    server.world.player["buildings"].as_array().at(static_cast<std::size_t>(tile)) = std::move(building);
}

json::object StartUpgrade(Server &server, Node body) {
    const int tile = ToInt32(body["tile_id"]), type = ToInt32(body["type_id"]);
    const int level = ToInt32(Node(server.world.player["buildings"]).At(tile)["level"]) + 1;
    const Node levels = Node(server.world.configuration["buildings"])[std::to_string(type)]["levels"];
    const int seconds = ToInt32(levels[std::to_string(level)]["time"]);
    if (!seconds) return Failure("There is no such building.");
    const std::string job = ToInt32(body["slot"]) == 2 ? "upgrade2Timer" : "upgradeTimer";
    if (server.world.player.contains(job)) return Failure("The builder is busy.");
    server.world.player[job] = {
        {"tile_id", tile}, {"type_id", type}, {"level", level}, {"time_left", seconds}, {"real_time", seconds}};
    UpdateConstruction(server, job);
    return Success(server.world.player[job]);
}

json::object InstantBuild(Server &server, Node body) {
    SetBuilding(server, ToInt32(body["tile_id"]), {{"type", *body["type_id"]}, {"level", *body["level"]}});
    server.Push("onRefreshBuildings", ToText({{*body["tile_id"], *body["type_id"], *body["level"]}}));
    return Success();
}

json::object Demolish(Server &server, Node body) {
    SetBuilding(server, ToInt32(body["tileId"]), nullptr);
    return Success();
}

json::object StartResearch(Server &server, Node body) {
    const std::string type = ToUtf8(body["researchType"]), level = ToUtf8(body["level"]);
    const auto finish = [&server, type, level] {
        json::object &levels = server.world.events["onRefreshResearches"].as_object();
        levels[type] = std::stoi(level);
        server.Push("onRefreshResearches", ToText(levels));
    };
    if (const int gold = ToInt32(body["goldCost"])) {
        AddGold(server, -gold);
        finish();
        return Success();
    }
    const Node definition = Node(server.world.configuration["researches"])[type][level];
    const int seconds = ToInt32(definition["timeToComplete"]);
    if (!seconds) return Failure("There is no such research.");
    if (server.jobs.contains("research")) return Failure("The university is busy.");
    server.Push(
        "onRefreshResearchTimer",
        ToText(json::object{
            {"time_left", seconds}, {"real_time", seconds}, {"type", std::stoi(type)}, {"level", std::stoi(level)}}));
    server.Start("research", seconds, [&server, finish] {
        finish();
        server.Push("onFinishResearchTimer", "{}");
    });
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
    server.Start("train", each * amount, [&server, finish] {
        finish();
        server.Push("onFinishTrainTimer", "{}");
    });
    return Success();
}

json::object FinishNow(Server &server, Node body) {
    AddGold(server, -ToInt32(body["goldCost"]));
    server.Finish(ToUtf8(body["timerType"]));
    return Success();
}

// What the player may end for nothing is told by its builder, or else is the research.
json::object RequestHelp(Server &, Node) { return Success({{"helps_requested", 8}}); }

json::object FinishForFree(Server &server, Node body) {
    server.Finish(!body["slot"] ? "research" : ToInt32(body["slot"]) == 2 ? "upgrade2" : "upgrade");
    return Success();
}

void SpeedUp(Server &server, const std::string &type, double seconds) {
    static const std::map<std::string, const char *> events{{"upgrade", "onRefreshUpgradeTimer"},
                                                            {"upgrade2", "onRefreshUpgrade2Timer"}};
    const auto job = server.jobs.find(type);
    if (job == server.jobs.end()) return;
    const double left = job->second.TimeLeft() - seconds;
    if (left <= 0) return server.Finish(type);
    server.Start(type, left, std::move(job->second.finish));
    if (const auto event = events.find(type); event != events.end())
        server.Push(event->second, ToText(json::object{{"time_left", std::lround(left)}}));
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
    SpeedUp(server, ToUtf8(body["speedUpType"]), amount * ToDouble(item["seconds"]));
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
    {"city.researchHandler.start", StartResearch},
    {"city.researchHandler.instantResearch", StartResearch},
    {"city.cityHandler.useFreeSpeedUp", FinishForFree},
    {"city.cityHandler.requestHelp", RequestHelp},
    {"city.cityHandler.instantSpeedup", FinishNow},
    {"city.cityHandler.useItem", UseItem},
    {"city.storeItemsHandler.purchaseItem", Purchase},
    {"map.mapHandler.getMonster", GetMonster},
    {"map.mapHandler.isMonumentGathered", IsMonumentGathered},
};

} // namespace practice
