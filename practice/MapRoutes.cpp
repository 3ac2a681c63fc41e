// The kingdom map: a client is told of the cells that it subscribes to, and then sees the neighbours march.
#include "map/CellSubscriptionManager.h"
#include "marches/MarchType.h"
#include "practice/Land.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"
#include <random>

namespace practice {

using namespace ConvertJson;

namespace {

std::minstd_rand chance;

json::array &ListOf(Server &server, int cell, const char *list) {
    json::value &elements = CellOf(server.world, cell)[list];
    if (!elements.is_array()) elements = json::array();
    return elements.as_array();
}

Node AnyOf(const json::array &list) { return list.empty() ? Node() : Node(list[chance() % list.size()]); }

json::object MakeMarch(Server &server, March::Type type, Node castle, Node from, Node to) {
    const double way = std::hypot(ToInt32(from["x"]) - ToInt32(to["x"]), ToInt32(from["y"]) - ToInt32(to["y"]));
    const int seconds = 10 + static_cast<int>(3 * way), id = ++server.world.marches;
    json::object march{{"id", id},
                       {"type", static_cast<int>(type)},
                       {"updatedAt", id},
                       {"speed", 0.33},
                       {"real_time", seconds},
                       {"time_left", seconds},
                       {"xStart", *from["x"]},
                       {"yStart", *from["y"]},
                       {"xFinish", *to["x"]},
                       {"yFinish", *to["y"]}};
    for (const auto &[key, of] :
         {std::pair("userId", "id"), std::pair("userName", "name"), std::pair("playerSide", "side"),
          std::pair("userAllianceId", "allianceId"), std::pair("userAllianceAcronym", "allianceAcronym")})
        if (const Node value = castle[of]) march[key] = *value;
    return march;
}

void Show(Server &server, const json::object &march) {
    server.Push("onMap", ToText(json::object{{"refreshMarch", march}}));
}

// A stronger monster takes the place of the one that falls.
void Attack(Server &server, const json::value &castle, int cell, const json::value &monster) {
    const json::object march = MakeMarch(server, March::Type::AttackMonster, castle, castle, monster);
    Show(server, march);
    server.Start("march " + ToText(march.at("id")), ToDouble(march.at("real_time")), [&server, castle, cell, monster] {
        for (json::value &known : ListOf(server, cell, "monsters"))
            if (known == monster) {
                known.as_object()["level"] = ToInt32(Node(known)["level"]) % 20 + 1;
                server.Push("onRefreshTile", ToText(json::object{{"monster", known}}));
            }
        Show(server, MakeMarch(server, March::Type::ReturningAttackMonster, castle, monster, castle));
    });
}

// For as long as somebody looks at the map.
void SendNeighboursOut(Server &server) {
    const std::vector<int> watched(server.world.watchedCells.begin(), server.world.watchedCells.end());
    if (watched.empty()) return;
    const int here = watched[chance() % watched.size()], there = watched[chance() % watched.size()];
    const Node castle = AnyOf(ListOf(server, here, "castles"));
    const Node monster = AnyOf(ListOf(server, there, "monsters"));
    if (castle && monster && *castle["id"] != server.world.user["id"]) Attack(server, *castle, there, *monster);
    server.Start("marches", 2, [&server] { SendNeighboursOut(server); });
}

// The player's castle looks as it does in the city by now.
void UpdateOwnCastle(Server &server, int cell) {
    const json::object &player = server.world.player;
    for (json::value &castle : ListOf(server, cell, "castles")) {
        if (*Node(castle)["id"] != server.world.user["id"]) continue;
        castle.as_object()["level"] = ToInt32(Node(player.if_contains("buildings")).At(0)["level"]);
        castle.as_object()["activeSkin"] = ToUtf8(Node(player.if_contains("activeSkin"))["itemId"]);
    }
}

json::object Subscribe(Server &server, Node body) {
    std::set<int> &watched = server.world.watchedCells;
    if (ToBoolean(body["firstSubscribe"])) watched.clear();
    for (const json::value &zone : body["zones"].Elements()) {
        watched.insert(ToInt32(zone));
        UpdateOwnCastle(server, ToInt32(zone));
        server.Push("onMap", ToText(json::object{{"zoneSubscribe", CellOf(server.world, ToInt32(zone))}}));
    }
    if (!server.jobs.contains("marches")) SendNeighboursOut(server);
    return Success();
}

json::object Unsubscribe(Server &server, Node body) {
    for (const json::value &zone : body["zones"].Elements()) server.world.watchedCells.erase(ToInt32(zone));
    return Success();
}

QPoint PlaceOf(Node object) { return {ToInt32(object["x"]), ToInt32(object["y"])}; }

// The nearest monster of that level to the player's city, a few cells around it.
json::object GetMonster(Server &server, Node body) {
    const QPoint home(ToInt32(server.world.user["x"]), ToInt32(server.world.user["y"]));
    const QPoint cell = CellSubscriptionManager::GridToCell(home);
    QPoint nearest;
    int least = std::numeric_limits<int>::max();
    for (int x = cell.x() - 4; x <= cell.x() + 4; ++x)
        for (int y = cell.y() - 2; y <= cell.y() + 2; ++y)
            for (const json::value &monster : ListOf(server, CellSubscriptionManager::GetCellId({x, y}), "monsters")) {
                const QPoint way = PlaceOf(monster) - home;
                if (ToInt32(Node(monster)["level"]) != ToInt32(body["level"]) || QPoint::dotProduct(way, way) >= least)
                    continue;
                least = QPoint::dotProduct(way, way);
                nearest = PlaceOf(monster);
            }
    if (nearest.isNull()) return Failure("There is no such monster near by.");
    const QPointF place = Game::m_Kingdoms.GetKingdomDisplayGridPosition(nearest);
    return Success({{"k", server.world.user["k"]}, {"x", place.x()}, {"y", place.y()}});
}

json::object IsMonumentGathered(Server &, Node) { return Success({{"gathered", false}}); }

json::object GetWonders(Server &server, Node body) {
    json::array wonders;
    for (const auto &[place, type] : WondersOf(server.world, ToInt32(body["kingdomId"]))) {
        const int cell = CellSubscriptionManager::GetCellId(CellSubscriptionManager::GridToCell(place));
        for (const json::value &wonder : ListOf(server, cell, "wonders")) wonders.push_back(wonder);
    }
    return Success({{"wonders", std::move(wonders)}});
}

// Each title has one holder.
json::object AssignTitle(Server &server, Node body) {
    json::object title = body->as_object();
    for (const json::value &member : server.world.alliance["members"].as_array())
        if (Node(member)["id"] && *Node(member)["id"] == *body["userId"]) {
            title["userName"] = *Node(member)["name"];
            title["allianceAcronym"] = *Node(member)["allianceAcronym"];
        }
    server.world.titles[ToInt32(body["titleId"])] = title;
    server.Push("onRefreshTitle", ToText(json::object{{"id", title["titleId"]},
                                                      {"kingdomId", title["kingdomId"]},
                                                      {"ownerName", title["userName"]},
                                                      {"ownerAllianceAcronym", title["allianceAcronym"]}}));
    return Success();
}

json::object GetTitles(Server &server, Node) {
    json::array titles;
    for (const auto &[id, title] : server.world.titles) titles.push_back(title);
    return Success({{"titles", std::move(titles)}});
}

} // namespace

const std::vector<Route> mapRoutes = {
    {"map.mapHandler.subscribe", Subscribe},
    {"map.mapHandler.unSubscribe", Unsubscribe},
    {"map.mapHandler.getMonster", GetMonster},
    {"map.mapHandler.isMonumentGathered", IsMonumentGathered},
    {"city.wonderHandler.getWonders", GetWonders},
    {"city.wonderHandler.assignTitle", AssignTitle},
    {"city.wonderHandler.getAssignableTitles", GetTitles},
    {"city.wonderHandler.getTitles", GetTitles},
};

} // namespace practice
