// The kingdom's leaderboards of all players and alliances in the practice world.
#include "practice/Events.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

constexpr std::size_t most = 100; // rows in one list

int IdOf(Node object) { return ToInt32(object["id"]); }
std::int64_t PowerOf(Node object) { return ToInt64(object["power"]); }
std::int64_t Spread(Node object) { return 3 + IdOf(object) * 7 % 11; } // varies the order between leaderboards

struct Board {
    const char *filter;
    std::int64_t (*value)(Node object);
};
constexpr Board boards[] = {{"ByPower", PowerOf},
                            {"ByResourcesGathered", [](Node object) { return PowerOf(object) * Spread(object); }},
                            {"ByTroopsKilled", KillsOf},
                            {"ByMonstersKilled", [](Node object) {
                                 return object["monstersKilled"] ? ToInt64(object["monstersKilled"])
                                                                 : PowerOf(object) / 1000 * Spread(object) / 12;
                             }}};

// Equal values share a rank.
json::array Ranked(json::array rows, std::int64_t (*value)(Node)) {
    for (json::value &row : rows) row.as_object()["value"] = value(row);
    const auto valueOf = [](const json::value &row) { return ToInt64(Node(row)["value"]); };
    std::ranges::stable_sort(rows, std::greater(), valueOf);
    std::size_t place = 0;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        if (i == 0 || valueOf(rows[i]) != valueOf(rows[i - 1])) place = i + 1;
        rows[i].as_object()["rank"] = place;
    }
    return rows;
}

json::array AllAlliances(Server &server) {
    json::array rows = DescribedAlliances(server);
    for (json::value &alliance : rows) {
        json::object &row = alliance.as_object();
        row["allianceId"] = json::value(row["id"]);
        row["allianceAcronym"] = json::value(row["acronym"]);
        row["allianceName"] = json::value(row["name"]);
    }
    return rows;
}

json::object List(json::array rows) {
    if (rows.size() > most) rows.resize(most);
    return Success({{"rows", std::move(rows)}});
}

json::object GetLeaderboard(Server &server, Node body) {
    const std::string type = ToUtf8(body["type"]);
    const bool isOfAlliances = type.starts_with("alliances");
    const auto board = std::ranges::find_if(boards, [&](const Board &known) { return type.ends_with(known.filter); });
    if (board == std::end(boards)) return Failure("There is no such leaderboard");
    return List(Ranked(isOfAlliances ? AllAlliances(server) : AllPlayers(server), board->value));
}

json::object GetLeaders(Server &server, Node) {
    const json::array players = AllPlayers(server), alliances = AllAlliances(server);
    json::object leaders;
    const auto byValue = [](const Board &board) {
        return [&board](const json::value &a, const json::value &b) { return board.value(a) < board.value(b); };
    };
    for (const Board &board : boards)
        for (const auto &[scope, rows] : {std::pair("players", &players), std::pair("alliances", &alliances)}) {
            json::object leader = std::ranges::max_element(*rows, byValue(board))->as_object();
            leader["value"] = board.value(json::value(leader));
            leaders[std::string(scope) + board.filter] = std::move(leader);
        }
    return Success(std::move(leaders));
}

json::object GetPlayerRankings(Server &server, Node body) {
    const json::array players = AllPlayers(server);
    const Node player = FindPlayer(server, players, ToInt32(body["userId"]));
    if (!player) return Refusal("There is no such player");
    json::object places;
    for (const Board &board : boards) {
        std::string key = board.filter;
        key.front() = 'b';
        const auto isBetter = [&](const json::value &other) { return board.value(other) > board.value(player); };
        places[key] = {{"rank", 1 + std::ranges::count_if(players, isBetter)}};
    }
    return Success(std::move(places));
}

template<bool ofAlliances, std::size_t board> json::object GetBoard(Server &server, Node) {
    return List(Ranked(ofAlliances ? AllAlliances(server) : AllPlayers(server), boards[board].value));
}

// ---- Events

// Made-up points in an event.
template<int event> std::int64_t Points(Node object) { return PowerOf(object) / 1000 * Spread(object) / event; }

// The best of an event. If it is given, its own points count for the player or the player's alliance, whichever earns
// them, and it gets the rank that they reach.
json::array Best(json::array rows, std::size_t count, std::int64_t (*points)(Node), int own = 0,
                 json::object *event = nullptr) {
    for (json::value &row : rows)
        row.as_object()["reached"] = event && IdOf(row) == own ? ToInt64((*event)["points"]) : points(row);
    rows = Ranked(std::move(rows), [](Node row) { return ToInt64(row["reached"]); });
    if (const auto found = std::ranges::find(rows, own, IdOf); event && found != rows.end())
        (*event)["rank"] = found->at("rank");
    if (rows.size() > count) rows.resize(count);
    return rows;
}

json::array Kingdoms(Server &server) {
    json::array kingdoms;
    for (int place = 1; place <= 4; ++place)
        kingdoms.push_back(
            {{"id", ToInt32(server.world.user["k"]) + (place + 2) % 4}, {"rank", place}, {"points", 4200000 / place}});
    return kingdoms;
}

json::object GetEventRankings(Server &server, Node body) {
    const std::string type = ToUtf8(body["type"]);
    json::object *event = FindEvent(server, body["eventId"]);
    json::object rows;
    if (type != "alliance")
        rows["users"] = Best(AllPlayers(server), most, Points<2>, ToInt32(server.world.user["id"]), event);
    if (type != "user")
        rows["alliances"] = Best(AllAlliances(server), 10, Points<3>, ToInt32(server.world.user["allianceId"]),
                                 type == "alliance" ? event : nullptr);
    if (type == "kvk" || type == "superwonder") rows["kingdoms"] = Kingdoms(server);
    if (type == "superwonder") rows["wonder"] = Best(AllAlliances(server), 5, Points<40>);
    return Success({{"rows", std::move(rows)}});
}

// The alliance's points, divided among its members.
json::object GetEventMembers(Server &server, Node body) {
    json::object *event = FindEvent(server, body["eventId"]);
    if (!event) return Refusal("This event is over");
    json::array members;
    for (json::value &player : AllPlayers(server))
        if (ToInt32(Node(player)["allianceId"]) == ToInt32(server.world.user["allianceId"]))
            members.push_back(std::move(player));
    members = Ranked(std::move(members), Points<3>);
    std::int64_t all = 1;
    for (const json::value &member : members) all += Points<3>(member);
    const std::int64_t reached = ToInt64((*event)["points"]);
    for (json::value &member : members) member.as_object()["points"] = Points<3>(member) * reached / all;
    return Success({{"members", std::move(members)}});
}

} // namespace

bool OfferPrizeOfPlace(Server &server, json::object &event) {
    const bool isAlliances = event.at("scope") == "alliance";
    const json::value *own = server.world.user.if_contains(isAlliances ? "allianceId" : "id");
    if ((!isAlliances && event.at("scope") != "solo") || !own || ToInt32(Node(event.if_contains("points"))) < 1
        || event.contains("claimableLeaderboardPrize"))
        return false;
    if (isAlliances)
        Best(AllAlliances(server), 0, Points<3>, ToInt32(*own), &event);
    else
        Best(AllPlayers(server), 0, Points<2>, ToInt32(*own), &event);
    if (!PrizeOfPlace(json::value(event), ToInt32(event["rank"]))) return false;
    event["claimableLeaderboardPrize"] = {{"claimed", 0}};
    return true;
}

std::int64_t KillsOf(Node player) {
    return player["kills"] ? ToInt64(player["kills"]) : PowerOf(player) / 1000 * (14 - Spread(player)) * 25;
}

static const Routes routes = {
    {"city.allianceHandler.eventMembers", GetEventMembers},
    {"city.profileHandler.getPlayerRankings", GetPlayerRankings},
    {"city.leaderboardHandler.getLeaderboards", GetLeaders},
    {"city.leaderboardHandler.getLeaderboard", GetLeaderboard},
    {"city.leaderboardHandler.getPlayersByPower", GetBoard<false, 0>},
    {"city.leaderboardHandler.getAlliancesByPower", GetBoard<true, 0>},
    {"city.leaderboardHandler.getPlayersByResourcesGathered", GetBoard<false, 1>},
    {"city.leaderboardHandler.getAlliancesByResourcesGathered", GetBoard<true, 1>},
    {"city.leaderboardHandler.getPlayersByTroopsKilled", GetBoard<false, 2>},
    {"city.leaderboardHandler.getAlliancesByTroopsKilled", GetBoard<true, 2>},
    {"city.leaderboardHandler.getUserEventRankings", GetEventRankings},
};

} // namespace practice
