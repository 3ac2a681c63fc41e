// The calendar of events, and permanent moves to another kingdom.
#include "practice/Belongings.h"
#include "practice/Events.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

json::object GetCalendar(Server &server, Node) {
    json::array planned = server.world.PlannedEvents();
    for (auto event = planned.begin(); event != planned.end();) // without the stages of other events
        event = Node(*event)["parentEventId"] ? planned.erase(event) : event + 1;
    return Success(std::move(planned));
}

constexpr int passport = 334;

int PassportsFor(const Server &, Node kingdom) { return 2 + ToInt32(kingdom) % 4; }

json::object GetImmigrationTerms(Server &server, Node body) {
    return Success({{"migrations", server.world.player.contains("hasMigrated") ? 1 : 0},
                    {"immigrationCost", PassportsFor(server, body["kingdomId"])},
                    {"powerRank", 38}});
}

json::object Immigrate(Server &server, Node body) {
    const int cost = PassportsFor(server, body["kingdomId"]);
    const Node owned = server.world.player["items"];
    if (ToInt32(owned[std::to_string(passport)]) < cost || ToInt32(body["expectedCost"]) != cost)
        return Refusal("You don't have the passports.");
    if (ToInt32(Node(server.world.user.if_contains("allianceId")))) return Refusal("You are in an alliance.");
    AddItems(server, std::to_string(passport), -cost);
    server.world.player["hasMigrated"] = true;
    constexpr int width = 512;
    const int kingdom = ToInt32(body["kingdomId"]);
    MoveCity(server, json::value{{"x", width * (kingdom % 32) + 300}, {"y", 400}});
    return Success();
}

} // namespace

static const Routes routes = {{"city.eventHandler.getCalendar", GetCalendar},
                              {"city.eventHandler.immigrateToKingdomInfo", GetImmigrationTerms},
                              {"city.eventHandler.immigrateToKingdom", Immigrate}};

} // namespace practice
