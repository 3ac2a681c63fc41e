// The kingdom map: a client receives the cells that it subscribes to, and the neighbours' marches.
#include "city/BuildingsTypes.h"
#include "map/CellSubscriptionManager.h"
#include "map/KingdomTerrain.h"
#include "marches/MarchType.h"
#include "practice/Armies.h"
#include "practice/Construction.h"
#include "practice/Land.h"
#include "practice/Rallies.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"
#include <random>

namespace practice {

using namespace ConvertJson;

namespace {

std::minstd_rand chance;

Node AnyOf(const json::array &list) { return list.empty() ? Node() : Node(list[chance() % list.size()]); }

void Attack(Server &server, const json::value &castle, const json::value &monster) {
    const json::object march = MakeMarch(server, March::Type::AttackMonster, castle, PlaceOf(castle), PlaceOf(monster));
    ShowOnMap(server, march);
    server.Schedule("march " + ToText(march.at("id")), ToDouble(march.at("real_time")), [&server, castle, monster] {
        ShowOnMap(server,
                  MakeMarch(server, March::Type::ReturningAttackMonster, castle, PlaceOf(monster), PlaceOf(castle)));
    });
}

// Runs while somebody looks at the map. Marches stay within a cell, or their lines would cover the map.
void SendNeighboursOut(Server &server) {
    const std::vector<int> watched(server.world.watchedCells.begin(), server.world.watchedCells.end());
    if (watched.empty()) return;
    const int cell = watched[chance() % watched.size()];
    const Node castle = AnyOf(ListOf(server.world, cell, "castles"));
    const Node monster = AnyOf(ListOf(server.world, cell, "monsters"));
    if (castle && monster && *castle["id"] != server.world.user["id"]) Attack(server, *castle, *monster);
    server.Schedule("marches", 3, [&server] { SendNeighboursOut(server); });
}

// Updates the player's castle on the map from the city.
json::value *UpdateOwnCastle(Server &server) {
    const json::object &player = server.world.player, &user = server.world.user;
    json::value *known = ObjectAt(server, "castles", Home(server));
    if (!known) return nullptr;
    json::object &castle = known->as_object();
    for (const char *key :
         {"name", "avatarId", "side", "power", "countryCode", "allianceAcronym", "allianceName", "titles"})
        if (const json::value *value = user.if_contains(key))
            castle[key] = *value;
        else
            castle.erase(key);
    castle["allianceId"] = ToInt32(Node(user.if_contains("allianceId")));
    castle["level"] = ToInt32(Node(player.if_contains("buildings")).At(0)["level"]);
    castle["activeSkin"] = ToUtf8(Node(player.if_contains("activeSkin"))["itemId"]);
    json::value &state = castle["castleState"];
    if (IsShielded(server))
        state = "shield";
    else if (state == "shield") // otherwise it may burn
        state = nullptr;
    return known;
}

json::object Subscribe(Server &server, Node body) {
    std::set<int> &watched = server.world.watchedCells;
    if (ToBoolean(body["firstSubscribe"])) watched.clear();
    UpdateOwnCastle(server);
    for (const json::value &zone : body["zones"].Elements()) {
        watched.insert(ToInt32(zone));
        json::object cell = CellOf(server.world, ToInt32(zone));
        cell["marches"] = MarchesThrough(server, CellSubscriptionManager::CellOfId(ToInt32(zone)));
        server.Push("onMap", {{"zoneSubscribe", std::move(cell)}});
    }
    if (!server.jobs.contains("marches")) SendNeighboursOut(server);
    return Success();
}

json::object Unsubscribe(Server &server, Node body) {
    for (const json::value &zone : body["zones"].Elements()) server.world.watchedCells.erase(ToInt32(zone));
    return Success();
}

// The nearest monster of that level, within a few cells around the player's city.
json::object GetMonster(Server &server, Node body) {
    const GridPosition home = Home(server);
    const QPoint cell = CellSubscriptionManager::GridToCell(home);
    GridPosition nearest;
    int least = std::numeric_limits<int>::max();
    for (int x = cell.x() - 4; x <= cell.x() + 4; ++x)
        for (int y = cell.y() - 2; y <= cell.y() + 2; ++y)
            for (const json::value &monster :
                 ListOf(server.world, CellSubscriptionManager::GetCellId({x, y}), "monsters")) {
                const QPoint way = PlaceOf(monster) - home;
                if (ToInt32(Node(monster)["level"]) != ToInt32(body["level"]) || QPoint::dotProduct(way, way) >= least)
                    continue;
                least = QPoint::dotProduct(way, way);
                nearest = PlaceOf(monster);
            }
    if (nearest.IsNull()) return Failure("There is no such monster nearby.");
    return Success(DisplayedPlace(nearest));
}

json::object GetWonders(Server &server, Node body) {
    json::array wonders;
    for (const auto &[place, type] : WondersOf(server.world, ToInt32(body["kingdomId"])))
        if (const json::value *wonder = ObjectAt(server, "wonders", place)) wonders.push_back(*wonder);
    return Success({{"wonders", std::move(wonders)}});
}

// Each title has one holder, whose castle and profile show it.
json::object AssignTitle(Server &server, Node body) {
    json::object title = body->as_object();
    title.insert({{"userName", nullptr}, {"allianceAcronym", nullptr}}); // in case the player isn't known here
    const int id = ToInt32(body["titleId"]);
    const std::string kingdom = std::to_string(ToInt32(server.world.user.at("k")));
    const auto isChanged = [&](json::value &player) {
        json::object &record = player.as_object();
        const bool isHolder = record["id"] == *body["userId"], was = ToInt32(Node(player)["titles"][kingdom]) == id;
        if (isHolder) title["userName"] = record["name"], title["allianceAcronym"] = record["allianceAcronym"];
        if (isHolder == was) return false;
        record["titles"] = isHolder ? json::object{{kingdom, id}} : json::object();
        return true;
    };
    for (json::value &member : server.world.alliance["members"].as_array()) isChanged(member);
    for (const auto &[number, cell] : server.world.cells)
        for (json::value &castle : ListOf(server.world, number, "castles"))
            if (isChanged(castle)) server.Push("onRefreshTile", {{"castle", castle}});
    server.world.titles[ToInt32(body["titleId"])] = title;
    server.Push("onRefreshTitle", {{"id", title["titleId"]},
                                   {"kingdomId", title["kingdomId"]},
                                   {"ownerName", title["userName"]},
                                   {"ownerAllianceAcronym", title["allianceAcronym"]}});
    return Success();
}

json::object GetTitles(Server &server, Node) {
    json::array titles;
    for (const auto &[id, title] : server.world.titles) titles.push_back(title);
    return Success({{"titles", std::move(titles)}});
}

void EraseBookmark(json::array &bookmarks, int slot) {
    const auto known = std::ranges::find_if(
        bookmarks, [slot](const json::value &bookmark) { return ToInt32(Node(bookmark)["slot"]) == slot; });
    if (known != bookmarks.end()) bookmarks.erase(known);
}

json::object SaveBookmark(Server &server, Node body) {
    json::array &bookmarks = server.world.map["bookmarks"].as_array();
    int slot = ToInt32(body["slot"]);
    if (!slot) { // a new one
        if (static_cast<int>(bookmarks.size()) >= ToInt32(Node(server.world.player["bookmarkCapacity"])))
            return Failure("There is no free slot.");
        for (const json::value &known : bookmarks) slot = std::max(slot, ToInt32(Node(known)["slot"]));
        ++slot;
    }
    EraseBookmark(bookmarks, slot);
    json::object bookmark = body->as_object();
    bookmark["slot"] = slot;
    bookmarks.push_back(std::move(bookmark));
    return Success({{"slot", slot}});
}

json::object DeleteBookmark(Server &server, Node body) {
    EraseBookmark(server.world.map["bookmarks"].as_array(), ToInt32(body["slot"]));
    return Success();
}

} // namespace

bool IsFree(Server &server, Node place) {
    constexpr const char *lists[] = {"castles", "resources", "gatherings",     "monsters",
                                     "forts",   "wonders",   "resourceCenters"};
    return std::ranges::none_of(lists, [&](const char *list) { return ObjectAt(server, list, PlaceOf(place)); });
}

static void EndShield(Server &server) {
    if (!server.world.player["boosts"].as_object().erase("peaceShield")) return;
    server.jobs.erase("peace shield");
    PushCastle(server);
}

void MoveCity(Server &server, Node destination) {
    json::object &user = server.world.user;
    const GridPosition from = Home(server), to = PlaceOf(destination);
    const json::value *own = ObjectAt(server, "castles", from);
    if (!own) return;
    json::object castle = own->as_object();
    ClearTile(server, "castles", from);
    castle["x"] = to.x, castle["y"] = to.y;
    AddObject(server, "castle", castle); // before `user` changes, or a new cell would already contain the castle
    user["x"] = to.x, user["y"] = to.y;
    user["k"] = Game::m_Kingdoms.GetRealKingdomId(to);
    if (WarZone::IsTileInForest(to)) EndShield(server);
    PushUser(server);
    EndIncomingMarches(server);
    MoveRally(server);
}

void PushCastle(Server &server) {
    if (const json::value *castle = UpdateOwnCastle(server)) server.Push("onRefreshTile", {{"castle", *castle}});
}

void PushUser(Server &server) {
    json::object user = server.world.user;
    user.erase("allianceName"); // sent with the login only
    server.Push("onRefreshUser", {{"user", std::move(user)}});
    PushCastle(server);
}

bool IsShielded(const Server &server) {
    const Node shield = Node(server.world.player.if_contains("boosts"))["peaceShield"];
    const auto end = Utils::GetDateValue(shield["finishAt"]);
    return end && *end > FrameLoop::UtcNow();
}

void StartPeaceShield(Server &server, double seconds) {
    server.world.player["boosts"].as_object().erase("warFrenzy");
    server.Schedule("peace shield", seconds, [&server] {
        server.Push("onPeaceShieldExpired", "{}");
        EndShield(server);
    });
    PushCastle(server);
}

void StartWarFrenzy(Server &server) {
    EndShield(server);
    const Node frenzy = server.world.configuration.if_contains("warFrenzy"),
               seconds = frenzy["seconds"][std::to_string(LevelOfBuilding(server, BuildingsTypes::CASTLE))];
    if (seconds)
        server.world.player["boosts"].as_object()["warFrenzy"] = {{"finishAt", ServerTime(ToInt64(seconds))},
                                                                  {"bonus", ToInt32(frenzy["bonusValue"])}};
}

json::object FindFreeTile(Server &server, int distance) {
    const GridPosition home = Home(server);
    const auto step = [distance] {
        return 2 * static_cast<int>(chance() % static_cast<unsigned>(distance)) - distance;
    };
    for (int tries = 0; tries < 1000; ++tries) { // only every second tile of a row exists
        const json::object place = PlaceToJson(home + QPoint(step() / 2 * 2, step() / 2 * 2));
        const json::value found = place;
        if (Game::m_Kingdoms.GetRealKingdomId(PlaceOf(found)) == ToInt32(server.world.user["k"])
            && IsFree(server, found))
            return place;
    }
    return PlaceToJson(home);
}

json::object SummonFort(Server &server, int level) {
    json::object fort = FindFreeTile(server, 12);
    fort["level"] = level;
    fort["type"] = 1;
    AddObject(server, "fort", fort);
    return {{"fortLocation", DisplayedPlace(PlaceOf(json::value(fort)))}};
}

static const Routes routes = {
    {"map.mapHandler.subscribe", Subscribe},         {"map.mapHandler.unSubscribe", Unsubscribe},
    {"map.mapHandler.getMonster", GetMonster},       {"city.bookmarkHandler.save", SaveBookmark},
    {"city.bookmarkHandler.delete", DeleteBookmark}, {"city.wonderHandler.getWonders", GetWonders},
    {"city.wonderHandler.assignTitle", AssignTitle}, {"city.wonderHandler.getAssignableTitles", GetTitles},
    {"city.wonderHandler.getTitles", GetTitles},
};

} // namespace practice
