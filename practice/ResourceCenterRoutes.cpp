// The alliance's resource centre on the map: members gather there together.
#include "practice/AllianceResearch.h"
#include "practice/Armies.h"
#include "practice/Land.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"
#include "state/Resource.h"

namespace practice {

using namespace ConvertJson;

namespace {

constexpr char ownGathering[] = "alliance gathering";

json::object *Center(Server &server) {
    json::value *center = server.world.alliance.if_contains("resourceCenter");
    return center && center->is_object() ? &center->as_object() : nullptr;
}

json::array &Gatherers(json::object &center) { return center["members"].as_array(); }
bool IsPlayer(const Server &server, Node gatherer) { return *gatherer["userId"] == server.world.user.at("id"); }

// Subtracts what was gathered since the last update.
void UpdateAmountLeft(json::object &center) {
    const std::int64_t now = SecondsSince1970(),
                       gathered = (now - ToInt64(center["updatedAt"])) * ToInt64(center["speed"]);
    center["amountLeft"] = std::max<std::int64_t>(0, ToInt64(center["amountLeft"]) - gathered);
    center["updatedAt"] = now;
}

void PushCenter(Server &server) {
    json::object &center = *Center(server);
    UpdateAmountLeft(center);
    int arrived = 0, speed = 0;
    for (const json::value &gatherer : Gatherers(center))
        if (!Node(gatherer)["marchId"]) ++arrived, speed += ToInt32(Node(gatherer)["speed"]);
    center["gatherers"] = arrived;
    center["speed"] = speed;
    json::object shown = center;
    shown.erase("members");
    ListOf(server.world, CellAt(PlaceOf(json::value(center))), "resourceCenters") = {shown};
    server.Push("onRefreshTile", {{"resourceCenter", shown}});
}

void SendMember(Server &server, std::size_t index, int seconds) {
    json::object *center = Center(server);
    if (!center) return;
    const json::object member = AllianceMember(server, index);
    Gatherers(*center).push_back({{"userId", member.at("id")},
                                  {"name", member.at("name")},
                                  {"countryCode", member.at("countryCode")},
                                  {"troopCount", 400 + 260 * index},
                                  {"speed", 8 + index},
                                  {"marchId", 7000 + index},
                                  {"startedAt", SecondsSince1970()},
                                  {"finishAt", SecondsSince1970() + seconds}});
    server.Schedule("gatherer " + std::to_string(index), seconds, [&server, id = member.at("id")] {
        json::object *there = Center(server);
        if (!there) return;
        for (json::value &gatherer : Gatherers(*there))
            if (gatherer.at("userId") == id) {
                gatherer.as_object().erase("marchId");
                gatherer.as_object()["finishAt"] = SecondsSince1970() + 3000;
            }
        PushCenter(server);
    });
}

void EndOwnGathering(Server &server) {
    const auto known = server.world.gatherings.extract(0);
    if (!known) return;
    server.jobs.erase(ownGathering);
    server.world.player["allianceGathering"] = json::object();
    json::object gathering = known.mapped().gathering;
    Army army = std::move(known.mapped().army);
    const double seconds = FrameLoop::Now() - known.mapped().began;
    army.resources[ToUtf8(gathering["resource_type"])] =
        std::min(ToInt32(gathering["total_amount"]), static_cast<int>(seconds * ToDouble(gathering["speed"])));
    server.Push("onFinishAllianceGathering", {{"gatheringId", gathering["gatheringId"]}});
    if (json::object *center = Center(server)) {
        json::array &gatherers = Gatherers(*center);
        for (auto it = gatherers.begin(); it != gatherers.end();)
            it = IsPlayer(server, *it) ? gatherers.erase(it) : it + 1;
        PushCenter(server);
    }
    SendArmy(server, March::Type::Return, PlaceOf(json::value(gathering)), Home(server), 0, std::move(army));
}

void CloseCenter(Server &server) {
    EndOwnGathering(server);
    json::object *center = Center(server);
    if (!center) return;
    const GridPosition place = PlaceOf(json::value(*center));
    server.world.alliance.erase("resourceCenter");
    ClearTile(server, "resourceCenters", place);
}

// The player's march to the centre; 0 when there is none.
int OwnMarch(Server &server, GridPosition place) {
    for (const auto &[id, army] : server.world.armies)
        if (ToInt32(Node(army.march.if_contains("xFinish"))) == place.x
            && ToInt32(Node(army.march.if_contains("yFinish"))) == place.y)
            return id;
    return 0;
}

json::object GetBuildings(Server &server, Node) {
    json::object *center = Center(server);
    if (!center) return Success({{"resourceCenter", json::object()}});
    UpdateAmountLeft(*center);
    const GridPosition place = PlaceOf(json::value(*center));
    const DisplayPosition shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(place);
    const int status = server.world.gatherings.contains(0) ? 2 : OwnMarch(server, place) ? 1 : 0;
    return Success({{"resourceCenter",
                     {{"finishAt", (*center)["expireAt"]},
                      {"amountLeft", (*center)["amountLeft"]},
                      {"k", server.world.user["k"]},
                      {"x", shown.x},
                      {"y", shown.y},
                      {"resourceType", (*center)["resourceType"]},
                      {"status", status}}}});
}

json::object GetGatherings(Server &server, Node) {
    json::array gathering, marching;
    if (json::object *center = Center(server)) {
        for (const json::value &gatherer : Gatherers(*center))
            (Node(gatherer)["marchId"] ? marching : gathering).push_back(gatherer);
        if (const int id = OwnMarch(server, PlaceOf(json::value(*center))))
            marching.push_back(
                {{"userId", server.world.user["id"]},
                 {"name", server.world.user["name"]},
                 {"countryCode", server.world.user["countryCode"]},
                 {"troopCount", SizeOf(server.world.armies.at(id).march["troops"])},
                 {"marchId", id},
                 {"finishAt", SecondsSince1970() + server.jobs["army " + std::to_string(id)].TimeLeft()}});
    }
    return Success({{"allianceGatherings", gathering}, {"incomingMarches", marching}});
}

json::object Recall(Server &server, Node) {
    if (!server.world.gatherings.contains(0)) return Failure("None of your troops gather there.");
    EndOwnGathering(server);
    return Success();
}

} // namespace

json::object OpenResourceCenter(Server &server, int level, int resource, int seconds) {
    CloseCenter(server);
    const GridPosition home = Home(server);
    GridPosition place;
    for (int distance = 4; place.IsNull(); distance += 2)
        for (const QPoint way : {QPoint(distance, 0), QPoint(0, distance), QPoint(-distance, 0), QPoint(0, -distance)})
            if (place.IsNull() && IsFree(server, json::value(PlaceToJson(home + way)))) place = home + way;
    const char *kind = ResourcesTypes::stringId[static_cast<std::size_t>(resource)];
    const Node definition = Node(server.world.configuration["resourceCenter"])[kind][std::to_string(level)];
    json::object center = PlaceToJson(place);
    center["allianceId"] = server.world.user["allianceId"];
    center["acronym"] = server.world.user["allianceAcronym"];
    center["name"] = server.world.user["allianceName"];
    center["resourceType"] = resource;
    center["level"] = level;
    center["amountLeft"] = ToInt32(definition["initialAmount"]);
    center["speed"] = 0;
    center["updatedAt"] = SecondsSince1970();
    for (const char *key : {"expireAt", "finishAt"}) center[key] = SecondsSince1970() + seconds;
    center["members"] = json::array();
    server.world.alliance["resourceCenter"] = std::move(center);
    PushCenter(server);
    server.Schedule("resource center", seconds, [&server] { CloseCenter(server); });
    SendMember(server, 1, 20);
    SendMember(server, 2, 75);
    SendMember(server, 5, 140);
    return DisplayedPlace(place);
}

bool GatherAtCenter(Server &server, Army &army, GridPosition place) {
    json::object *center = Center(server);
    if (!center || PlaceOf(json::value(*center)) != place || server.world.gatherings.contains(0)) return false;
    UpdateAmountLeft(*center);
    const int total = static_cast<int>(std::min(
        LoadOf(server, army.march["troops"], ToInt32(army.march["commanderId"])), ToDouble((*center)["amountLeft"])));
    if (total < 1) return false;
    const double speed = std::max(1., total / 300.);
    json::object gathering = MakeGathering(server, ++server.world.marches, army, place, (*center)["resourceType"],
                                           (*center)["level"], total, speed);
    const int seconds = ToInt32(gathering.at("time_left"));
    Gatherers(*center).push_back({{"userId", server.world.user["id"]},
                                  {"name", server.world.user["name"]},
                                  {"countryCode", server.world.user["countryCode"]},
                                  {"troopCount", SizeOf(army.march["troops"])},
                                  {"speed", speed},
                                  {"startedAt", SecondsSince1970()},
                                  {"finishAt", SecondsSince1970() + seconds}});
    server.Push("onStartAllianceGathering", gathering);
    server.world.player["allianceGathering"] = gathering;
    server.world.gatherings[0] = {std::move(gathering), {}, std::move(army), FrameLoop::Now()};
    server.Schedule(ownGathering, seconds, [&server] { EndOwnGathering(server); });
    PushCenter(server);
    return true;
}

static const Routes routes = {
    {"city.allianceHandler.getAllianceBuildings", GetBuildings},
    {"city.allianceHandler.getAllianceGatherings", GetGatherings},
    {"city.allianceHandler.stopAllianceGathering", Recall},
};

} // namespace practice
