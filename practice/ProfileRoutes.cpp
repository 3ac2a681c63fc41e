// Public profiles of players, and what players can change about themselves.
#include "practice/Armies.h"
#include "practice/Routes.h"
#include "practice/Server.h"

namespace practice {

using namespace ConvertJson;

namespace {

int IdOf(Node object) { return ToInt32(object["id"]); }
json::value OrNull(Node node) { return node ? *node : json::value(); }

// ---- Profiles

// Searches a letter or report for somebody with this ID.
Node FindNamed(Node document, int id) {
    if (document["name"] && IdOf(document) == id) return document;
    for (const auto &[key, value] : document.Members())
        if (const Node found = FindNamed(value, id)) return found;
    for (const json::value &value : document.Elements())
        if (const Node found = FindNamed(value, id)) return found;
    return {};
}

} // namespace

Node FindPlayer(const Server &server, const json::array &members, int id) {
    const auto member = std::ranges::find(members, id, IdOf);
    if (member != members.end()) return *member;
    for (const auto &[number, cell] : server.world.cells)
        for (const json::value &castle : Node(cell.if_contains("castles")).Elements())
            if (IdOf(castle) == id) return castle;
    for (const char *recruits : {"applications", "invites"}) // their cities may be in an unexplored part of the map
        if (const Node found = FindNamed(server.world.alliance.if_contains(recruits), id)) return found;
    for (const auto &[room, history] : server.world.chat)
        for (const json::value &entry : Node(history).Elements())
            if (const Node sender = Node(entry)["message"]["playerDetails"]; IdOf(sender) == id) return sender;
    for (const auto &[key, value] : server.world.mail)
        if (const Node found = FindNamed(value, id)) return found;
    return {};
}

std::int64_t CastleLevelOf(Server &server, Node player) {
    if (player["level"]) return ToInt64(player["level"]);
    const json::value *castle = player["displayedX"] ? ObjectAt(server, "castles", CityOf(player)) : nullptr;
    return castle && IdOf(*castle) == IdOf(player) ? ToInt64(Node(*castle)["level"])
                                                   : std::min<std::int64_t>(30, 5 + ToInt64(player["power"]) / 60000);
}

namespace {

constexpr const char *descriptions[] = {"", "Early bird. I answer every letter.", "Trade, don't raid.",
                                        "In this kingdom since its first day."};

json::object GetPublicProfile(Server &server, Node body) {
    const json::array members = AllPlayers(server);
    const int id = ToInt32(body["userId"]);
    const Node player = FindPlayer(server, members, id);
    if (!player) return Refusal("There is no such player");
    const bool isOwn = id == ToInt32(server.world.user.at("id"));
    const auto power = ToInt64(player["power"]);
    json::array titles;
    for (const auto &[kingdom, title] : player["titles"].Members())
        titles.push_back({{"k", ToInt32(json::value(kingdom))}, {"titleId", title}});
    json::object profile{{"id", id},
                         {"name", OrNull(player["name"])},
                         {"power", power},
                         {"side", OrNull(player["side"])},
                         {"avatarId", OrNull(player["avatarId"])},
                         {"countryCode", OrNull(player["countryCode"])},
                         {"kingdomId", player["realK"] ? *player["realK"] : server.world.user.at("k")},
                         {"castleLevel", CastleLevelOf(server, player)},
                         {"troopsKilled", KillsOf(player)},
                         {"titles", std::move(titles)},
                         {"vip", {{"level", id % 13}, {"active", id % 3 == 0 ? 0 : 1}}},
                         {"description", isOwn ? server.world.player.at("description") : descriptions[id % 4]}};
    // Reports contain only the acronym of an alliance.
    const json::array alliances = DescribedAlliances(server);
    const auto alliance = std::ranges::find_if(alliances, [&](const json::value &known) {
        return player["allianceId"]
                   ? IdOf(known) == ToInt32(player["allianceId"])
                   : player["allianceAcronym"] && *Node(known)["acronym"] == *player["allianceAcronym"];
    });
    if (alliance != alliances.end())
        profile["alliance"] = {{"id", IdOf(*alliance)},
                               {"name", *Node(*alliance)["name"]},
                               {"acronym", *Node(*alliance)["acronym"]},
                               {"rank", std::max(1, ToInt32(player["rank"]))},
                               {"countryCode", *Node(*alliance)["countryCode"]}};
    return Success(std::move(profile));
}

json::object GetLineUp(Server &server, Node body) {
    const int id = ToInt32(body["userId"]);
    json::array lineUp;
    if (id == ToInt32(server.world.user.at("id"))) {
        for (const json::value &element : server.world.player.at("commanders").as_array())
            if (const Node commander(element); ToInt32(commander["favorite"]))
                lineUp.push_back({{"commanderId", *commander["id"]},
                                  {"level", *commander["level"]},
                                  {"rank", *commander["rank"]},
                                  {"favorite", *commander["favorite"]}});
    } else {
        for (int place = 1; place <= id % 4; ++place)
            lineUp.push_back({{"commanderId", 1 + (id + place * 2) % 8},
                              {"level", 5 + (id * place) % 30},
                              {"rank", 1 + (id + place) % 3},
                              {"favorite", place}});
    }
    return Success(std::move(lineUp));
}

json::object ChangeLineUp(Server &server, Node body) {
    json::array &commanders = server.world.player["commanders"].as_array();
    for (const auto &[place, id] : body["commanders"].Members())
        if (std::ranges::find(commanders, ToInt32(id), IdOf) == commanders.end())
            return Refusal("You don't have this commander.");
    for (json::value &commander : commanders) {
        commander.as_object()["favorite"] = 0;
        for (const auto &[place, id] : body["commanders"].Members())
            if (IdOf(commander) == ToInt32(id)) commander.as_object()["favorite"] = ToInt32(json::value(place));
    }
    return Success();
}

json::object ChangeDescription(Server &server, Node body) {
    server.world.player["description"] = *body["description"];
    return Success();
}

// ---- The player's own

json::object ChangeAvatar(Server &server, Node body) {
    const int avatar = ToInt32(body["avatarId"]);
    if (avatar < 1 || avatar > 9) return Refusal("There is no such portrait.");
    const int firstOfSide = ToInt32(server.world.user["side"]) == 2 ? 626 : 624; // portraits 8 and 9 are items
    if (avatar > 7 && !ToInt32(Node(server.world.player["items"])[std::to_string(firstOfSide + avatar - 8)]))
        return Refusal("You don't have this portrait.");
    server.world.user["avatarId"] = avatar;
    PushUser(server);
    return Success();
}

// For the first choice only; a later change takes an item.
json::object SetSide(Server &server, Node body) {
    const int side = ToInt32(body["side"]);
    if (ToInt32(server.world.user["side"]) || side < 1 || side > 2) return Refusal("You have chosen your side.");
    server.world.user["side"] = side;
    PushUser(server);
    return Success();
}

json::object SetCountry(Server &server, Node body) {
    server.world.user["countryCode"] = server.world.player["countryCode"] = *body["code"];
    PushUser(server);
    return Success();
}

json::object SetName(Server &server, Node body) {
    const std::string_view refusal = Rename(server, body["name"]);
    return refusal.empty() ? Success() : Refusal(refusal);
}

} // namespace

std::string_view Rename(Server &server, Node wanted) {
    const std::string name = ToUtf8(wanted);
    if (name.empty()
        || std::ranges::any_of(server.world.alliance.at("members").as_array(),
                               [&](const json::value &player) { return ToUtf8(Node(player)["name"]) == name; }))
        return "This name is taken.";
    server.world.user["name"] = name;
    PushUser(server);
    return "";
}

void ChangeSide(Server &server) {
    server.world.user["side"] = ToInt32(server.world.user["side"]) == 1 ? 2 : 1;
    PushUser(server);
}

static const Routes routes = {
    {"city.profileHandler.getPublicProfile", GetPublicProfile},
    {"city.profileHandler.getFavoritesCommanders", GetLineUp},
    {"city.profileHandler.changeFavoritesCommanders", ChangeLineUp},
    {"city.profileHandler.changeDescription", ChangeDescription},
    {"city.cityHandler.changePlayerAvatar", ChangeAvatar},
    {"city.cityHandler.changePlayerName", SetName},
    {"city.cityHandler.setCountryCode", SetCountry},
    {"city.cityHandler.setSide", SetSide},
};

} // namespace practice
