// What is used and bought, and the jobs that end sooner for it.
#include "practice/Belongings.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::object FinishNow(Server &server, Node body) {
    AddGold(server, -ToInt32(body["goldCost"]));
    server.Finish(ToUtf8(body["timerType"]));
    return Success();
}

// What the player may end for nothing is told by its builder, or else is the research.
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
    if (ToUtf8(item["category"]) == "resources")
        AddResource(server, ToUtf8(item["resourceType"]), amount * ToInt64(item["quantity"]));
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

} // namespace

const std::vector<Route> itemRoutes = {
    {"city.cityHandler.useFreeSpeedUp", FinishForFree},
    {"city.cityHandler.instantSpeedup", FinishNow},
    {"city.cityHandler.useItem", UseItem},
    {"city.storeItemsHandler.purchaseItem", Purchase},
};

} // namespace practice
