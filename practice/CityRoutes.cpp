// The commands of the city whose effect the player sees: what is built, researched and trained.
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Jobs.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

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
    StartJob(server, "research",
             {{"time_left", seconds}, {"real_time", seconds}, {"type", std::stoi(type)}, {"level", std::stoi(level)}},
             finish);
    return Success();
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
    StartJob(server, "train", std::move(timer), finish);
    return Success();
}

// Without an item it is the plain castle again.
json::object UseSkin(Server &server, Node body) {
    const std::string id = ToUtf8(body["itemId"]);
    if (id.empty()) {
        server.world.player.erase("activeSkin");
        return Success();
    }
    json::value &left = server.world.player["items"].as_object()[id];
    left = std::max(0, ToInt32(left) - 1); // the client counts along
    json::object skin{{"itemId", id}};
    if (const Node seconds = Node(server.world.configuration["gameItems"])[id]["seconds"])
        skin["expire_at"] = ServerTime(ToInt64(seconds));
    server.world.player["activeSkin"] = std::move(skin);
    return Success();
}

json::object SetCommanderRole(Server &server, Node body) {
    server.world.player["commanderRoles"].as_object()[ToUtf8(body["role"])] = *body["commanderId"];
    return Success();
}

json::object GetAllianceMembers(Server &server, Node) {
    return Success({{"members", server.world.alliance["members"]}});
}

} // namespace

const std::vector<Route> cityRoutes = {
    {"city.cityHandler.getAllianceMembers", GetAllianceMembers},
    {"city.cityHandler.startUpgrade", StartConstruction},
    {"city.cityHandler.instantBuild", BuildAtOnce},
    {"city.cityHandler.instantDemolish", Demolish},
    {"city.cityHandler.useSkin", UseSkin},
    {"city.commanderHandler.setRole", SetCommanderRole},
    {"city.cityHandler.startTrain", Train},
    {"city.cityHandler.instantTrain", Train},
    {"city.researchHandler.start", StartResearch},
    {"city.researchHandler.instantResearch", StartResearch},
};

} // namespace practice
