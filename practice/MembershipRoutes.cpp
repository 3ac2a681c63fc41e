// Membership of the practice world's alliances, which the player can found, join, lead and leave.
#include "practice/AllianceResearch.h"
#include "practice/Armies.h"
#include "practice/Battlefield.h"
#include "practice/Belongings.h"
#include "practice/Events.h"
#include "practice/Land.h"
#include "practice/Mailbox.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"

namespace practice {

using namespace ConvertJson;

namespace {

constexpr int leader = 5, officer = 4;
constexpr std::size_t mostRecruits = 20; // pending at a time

int Own(Server &server, const char *key) { return ToInt32(Node(server.world.user.if_contains(key))); }
int IdOf(const json::value &object) { return ToInt32(Node(object)["id"]); }

json::value *Find(json::value &list, int id) {
    const auto found = std::ranges::find(list.as_array(), id, IdOf);
    return found == list.as_array().end() ? nullptr : found;
}

// Searches the practice world's first alliance and all others.
json::value *FindAlliance(Server &server, int id) {
    json::value &first = server.world.alliance["alliance"];
    return IdOf(first) == id ? &first : Find(server.world.alliance["others"], id);
}

std::string Lower(Node text) { return ToString(text).toLower().toStdString(); }

json::array AllAlliances(Server &server) {
    json::array all = server.world.alliance["others"].as_array();
    all.push_back(server.world.alliance["alliance"]);
    return all;
}

// ---- Members

// The first alliance's members come from the practice world's documents, all others are generated on first access.
json::value &Roster(Server &server, const json::value &alliance) {
    json::object &world = server.world.alliance;
    if (&alliance == &world["alliance"]) return world["members"];
    json::value &roster = world[std::to_string(IdOf(alliance))];
    if (roster.is_array()) return roster;
    roster = json::array();
    const json::array &names = server.world.map["names"].as_array();
    const Node head = Node(alliance)["leader"];
    const int count = ToInt32(Node(alliance)["membersCount"]), first = ToInt32(head["id"]);
    const int power = ToInt32(Node(alliance)["power"]) / 10000 * 3;
    for (int n = 0; n < count; ++n) {
        const std::size_t name = static_cast<std::size_t>(first / 100 * 7 + n);
        const json::value person = n ? names[name % names.size()] : *head["name"];
        roster.as_array().push_back({{"id", first + n},
                                     {"name", person},
                                     {"rank", n == 0   ? leader
                                              : n < 4  ? officer
                                              : n < 12 ? 3
                                              : n < 30 ? 2
                                                       : 1},
                                     {"power", power / (n + 4) * 1000},
                                     {"avatarId", AvatarOf(server.world, person)},
                                     {"displayedX", 20 + first % 97 + 5 * (n % 40)},
                                     {"displayedY", 300 + 6 * (n / 40) + first / 100 % 9 * 40},
                                     {"realK", server.world.user["k"]},
                                     {"last_seen", n % 6},
                                     {"countryCode", *Node(alliance)["countryCode"]},
                                     {"side", 1 + n % 2},
                                     {"allianceId", IdOf(alliance)},
                                     {"allianceAcronym", *Node(alliance)["acronym"]},
                                     {"allianceName", *Node(alliance)["name"]}});
    }
    return roster;
}

// Includes the player if it is their alliance, and excludes members who have been expelled.
json::array MembersOf(Server &server, const json::value &alliance) {
    const json::object &user = server.world.user;
    json::array members;
    for (const json::value &member : Roster(server, alliance).as_array())
        if (!Node(member)["isGone"] && IdOf(member) != Own(server, "id")) members.push_back(member);
    if (Own(server, "allianceId") == IdOf(alliance)) {
        json::object player = server.world.alliance["members"].at(0).as_object();
        for (const char *key : {"allianceId", "allianceAcronym", "allianceName", "power", "countryCode"})
            if (user.contains(key)) player[key] = user.at(key);
        player["rank"] = Own(server, "allianceRank");
        members.insert(members.begin(), std::move(player));
    }
    return members;
}

json::value Described(Server &server, json::value alliance) {
    std::int64_t power = 0;
    const json::value *known = FindAlliance(server, IdOf(alliance));
    const json::array members = MembersOf(server, *known);
    for (const json::value &member : members) {
        power += ToInt64(Node(member)["power"]);
        if (ToInt32(Node(member)["rank"]) == leader)
            alliance.as_object()["leader"] = {{"id", IdOf(member)}, {"name", *Node(member)["name"]}};
    }
    alliance.as_object()["power"] = power;
    alliance.as_object()["membersCount"] = members.size();
    return alliance;
}

json::object GetAlliance(Server &server, Node) {
    const json::value *alliance = FindAlliance(server, Own(server, "allianceId"));
    return Success(alliance ? json::object{{"alliance", Described(server, *alliance)}} : json::object());
}

json::object GetAllianceDetails(Server &server, Node body) {
    const json::value *alliance = FindAlliance(server, ToInt32(body["id"]));
    constexpr int notFound = 404;
    if (!alliance) return {{"code", notFound}, {"msg", json::object()}};
    return Success(Described(server, *alliance));
}

json::object ListAlliances(Server &server, const std::string &key) {
    constexpr std::size_t most = 30;
    json::array found;
    for (const json::value &known : AllAlliances(server)) {
        if (found.size() == most) break;
        const Node alliance(known);
        if (Lower(alliance["name"]).find(key) == std::string::npos && Lower(alliance["acronym"]) != key) continue;
        const json::value now = Described(server, known);
        found.push_back({{"id", *alliance["id"]},
                         {"acronym", *alliance["acronym"]},
                         {"name", *alliance["name"]},
                         {"leader_name", *Node(now)["leader"]["name"]},
                         {"members_count", *Node(now)["membersCount"]},
                         {"members_power", *Node(now)["power"]},
                         {"giftLevel", *alliance["allianceGiftLevel"]["level"]},
                         {"status", *alliance["status"]},
                         {"countryCode", *alliance["countryCode"]}});
    }
    return Success({{"alliances", std::move(found)}});
}
json::object GetAlliances(Server &server, Node) { return ListAlliances(server, ""); }
json::object GetByName(Server &server, Node body) { return ListAlliances(server, Lower(body["name"])); }

json::object GetMembers(Server &server, Node body) {
    const int asked = ToInt32(body["allianceId"]);
    const json::value *alliance = FindAlliance(server, asked ? asked : Own(server, "allianceId"));
    if (!alliance) return Success({{"members", json::array()}});
    json::array members = MembersOf(server, *alliance), online;
    for (const json::value &member : members)
        if (IdOf(member) == Own(server, "id") || !ToInt32(Node(member)["last_seen"])) online.push_back(IdOf(member));
    if (body["eventId"]) DescribeFighters(server, members);
    return Success({{"onlineMembers", std::move(online)}, {"members", std::move(members)}});
}

// Derived from the place of the member's city: some have sent reinforcements, some have received them.
json::object GetMemberInfo(Server &, Node body) {
    const int x = ToInt32(body["x"]);
    return Success({{"reinforcements", {{"received", x % 8 == 0 ? 400 : 0}, {"sent", x % 6 == 0 ? 200 : 0}}},
                    {"wonderReinforcements", {{"sent", 0}}},
                    {"marches", {{"outgoing", 0}, {"incoming", 0}}}});
}

// ---- Coming and going

void BecomeMember(Server &server, const json::value &alliance, int rank) {
    json::object &user = server.world.user;
    if (!user.contains("allianceId")) AddGold(server, 100); // reward for joining the first one
    user["allianceId"] = IdOf(alliance);
    user["allianceAcronym"] = *Node(alliance)["acronym"];
    user["allianceName"] = *Node(alliance)["name"];
    user["allianceCountryCode"] = *Node(alliance)["countryCode"];
    user["allianceRank"] = rank;
    PushUser(server);
    RestoreAllianceResearch(server);
    json::value &level = server.world.player["allianceGiftLevel"];
    level = {{"level", *Node(alliance)["allianceGiftLevel"]["level"]}, {"points", 0}, {"pointsRequired", 800}};
    server.Push("onRefreshAllianceGiftLevel", ToText(level));
    RefreshQuests(server, "alliance");
    PushEvents(server);
}

} // namespace

json::object AllianceMember(Server &server, std::size_t index) {
    if (const json::value *own = FindAlliance(server, Own(server, "allianceId")))
        if (const json::array members = MembersOf(server, *own); index < members.size())
            return members[index].as_object();
    return server.world.alliance["members"].at(index).as_object();
}

bool HasAllies(Server &server) {
    const json::value *own = FindAlliance(server, Own(server, "allianceId"));
    return own && MembersOf(server, *own).size() > 1;
}

json::array AllPlayers(Server &server) {
    json::array players;
    for (const json::value &alliance : AllAlliances(server))
        for (json::value &member : MembersOf(server, *FindAlliance(server, IdOf(alliance))))
            players.push_back(std::move(member));
    if (!Own(server, "allianceId")) players.push_back(server.world.user);
    const auto own = std::ranges::find(players, Own(server, "id"), IdOf);
    const json::value &counters = server.world.player["counters"];
    own->as_object()["kills"] = counters.at("troopsKilled");
    own->as_object()["monstersKilled"] = counters.at("monstersKilled");
    return players;
}

json::array DescribedAlliances(Server &server) {
    json::array alliances;
    for (const json::value &alliance : AllAlliances(server)) alliances.push_back(Described(server, alliance));
    return alliances;
}

// The first alliance invites a player who has none.
void InvitePlayer(Server &server) {
    if (Own(server, "allianceId")) return;
    const Node alliance(server.world.alliance["alliance"]);
    const json::object host = AllianceMember(server, 1);
    server.Push("onAutoInviteAlliance", {{"leaderAvatarId", host.at("avatarId")},
                                         {"leaderSide", host.at("side")},
                                         {"leaderName", host.at("name")},
                                         {"allianceAcronym", *alliance["acronym"]},
                                         {"allianceName", *alliance["name"]}});
}

void ApplyToAlliance(Server &server, std::size_t turn) {
    const json::array &names = server.world.map["names"].as_array();
    const int id = 800 + static_cast<int>(turn);
    json::array &applications = server.world.alliance["applications"].as_array();
    const json::value *alliance = FindAlliance(server, Own(server, "allianceId"));
    if (!alliance || Own(server, "allianceRank") < officer || applications.size() >= mostRecruits) return;
    json::value &roster = Roster(server, *alliance);
    if (Find(server.world.alliance["applications"], id) || Find(roster, id)) return; // has already applied
    GridPosition city = Home(server) + QPoint(20, 12);
    while (!IsFree(server, json::value(PlaceToJson(city)))) city.x += 2;
    applications.push_back({{"id", id},
                            {"name", names[(turn * 5) % names.size()]},
                            {"power", 40000 + 1700 * turn},
                            {"troopsDestroyed", 30 * turn},
                            {"coordinates", KingdomsHandler::GetGridPositionAsInt(city)}});
    AddObject(server, "castle", CityOfRecruit(server.world, applications.back()));
    server.Push("onApplicationRefresh", ToText(applications.back()));
}

namespace {

json::object Join(Server &server, Node body) {
    if (Own(server, "allianceId")) return Refusal("Player is already in an alliance");
    for (const json::value &alliance : AllAlliances(server)) {
        const bool isInvited = body["allianceAcronym"] && *body["allianceAcronym"] == *Node(alliance)["acronym"];
        if (!isInvited && (!body["id"] || IdOf(alliance) != ToInt32(body["id"]))) continue;
        if (!isInvited && ToUtf8(Node(alliance)["status"]) != "open") return Refusal("Alliance is not open");
        BecomeMember(server, alliance, 1);
        return Success();
    }
    return Refusal("There is no such alliance");
}

json::object LeaveAlliance(Server &server, Node) {
    const int id = Own(server, "allianceId");
    json::value *alliance = FindAlliance(server, id);
    if (!alliance) return Refusal("Player is not in an alliance");
    if (Own(server, "allianceRank") == leader) { // the next in rank takes over
        for (json::value &member : Roster(server, *alliance).as_array())
            if (IdOf(member) != Own(server, "id") && !Node(member)["isGone"]) {
                member.as_object()["rank"] = leader;
                break;
            }
    }
    SaveAllianceResearch(server);
    WithdrawFromAllies(server);
    json::object &user = server.world.user;
    for (const char *key :
         {"allianceAcronym", "allianceName", "allianceCountryCode", "allianceRank", "allianceResources"})
        user.erase(key);
    for (const char *key : {"helpsRequested", "allianceGifts"}) server.world.player[key] = json::array();
    user["allianceId"] = 0;
    if (alliance != &server.world.alliance["alliance"] && MembersOf(server, *alliance).empty()) // it ends
        server.world.alliance["others"].as_array().erase(alliance);
    PushUser(server);
    LeaveBattle(server);
    RefreshQuests(server, "alliance");
    server.Schedule("invitation", 20, [&server] { InvitePlayer(server); });
    return Success();
}

json::object IsTaken(Server &server, Node wanted, const char *key, const char *answer) {
    const json::array all = AllAlliances(server);
    return Success({{answer, std::ranges::any_of(all, [&](const json::value &alliance) {
                         return Lower(Node(alliance)[key]) == Lower(wanted);
                     })}});
}
json::object CheckName(Server &server, Node body) { return IsTaken(server, body["name"], "name", "nameTaken"); }
json::object CheckAcronym(Server &server, Node body) {
    return IsTaken(server, body["acronym"], "acronym", "acronymTaken");
}

json::object Create(Server &server, Node body) {
    if (Own(server, "allianceId")) return Refusal("Player is already in an alliance");
    json::array &others = server.world.alliance["others"].as_array();
    const int id = 900 + static_cast<int>(others.size());
    others.push_back({{"id", id},
                      {"name", *body["name"]},
                      {"acronym", *body["acronym"]},
                      {"status", "join"},
                      {"countryCode", "XX"},
                      {"rank", 0},
                      {"description", ""},
                      {"membersCount", 0},
                      {"leader", {{"id", server.world.user["id"]}, {"name", server.world.user["name"]}}},
                      {"allianceGiftLevel", {{"level", 1}}}});
    for (const char *recruits : {"applications", "invites"}) // those were for another alliance
        server.world.alliance[recruits] = json::array();
    BecomeMember(server, others.back(), leader);
    return Success();
}

// The player's actions "apply", "accept" and "reject". An application is accepted after a while.
json::object ActAsPlayer(Server &server, Node body) {
    const std::string action = ToUtf8(body["action"]);
    const int id = ToInt32(body["allianceId"]);
    const json::value *alliance = FindAlliance(server, id);
    if (!alliance) return Refusal("There is no such alliance");
    if (action != "reject" && Own(server, "allianceId")) return Refusal("Player is already in an alliance");
    if (action == "accept") BecomeMember(server, *alliance, 1);
    if (action == "apply")
        server.Schedule("application", 10, [&server, id] {
            if (Own(server, "allianceId")) return;
            BecomeMember(server, *FindAlliance(server, id), 1);
            const json::object &user = server.world.user;
            DeliverMessage(server, 1, "accept", "accept",
                           {{"type", "accept"},
                            {"allianceId", id},
                            {"allianceName", user.at("allianceName")},
                            {"allianceAcronym", user.at("allianceAcronym")}});
        });
    return Success();
}

// ---- Leading

json::object Kick(Server &server, Node body) {
    json::value *alliance = FindAlliance(server, Own(server, "allianceId"));
    json::value *member = alliance ? Find(Roster(server, *alliance), ToInt32(body["memberId"])) : nullptr;
    const int own = Own(server, "allianceRank");
    if (!member || own < officer || ToInt32(Node(*member)["rank"]) >= own) return Refusal("Not allowed");
    member->as_object()["isGone"] = true;
    WithdrawFromAllies(server, IdOf(*member));
    if (json::value *castle = ObjectAt(server, "castles", CityOf(*member))) {
        json::object &city = castle->as_object();
        city["allianceId"] = 0;
        for (const char *key : {"allianceAcronym", "allianceName"}) city[key] = "";
        server.Push("onRefreshTile", {{"castle", *castle}});
    }
    return Success();
}

json::object SetUserRank(Server &server, Node body) {
    json::value *alliance = FindAlliance(server, Own(server, "allianceId"));
    json::value *member = alliance ? Find(Roster(server, *alliance), ToInt32(body["memberId"])) : nullptr;
    const int own = Own(server, "allianceRank"), rank = ToInt32(body["newRank"]);
    if (!member || own < 3 || rank < 1 || ToInt32(Node(*member)["rank"]) >= own || (rank >= own && own != leader))
        return Refusal("Not allowed");
    member->as_object()["rank"] = rank;
    if (rank == leader) {
        server.world.user["allianceRank"] = officer;
        PushUser(server);
    }
    return Success();
}

// Changes a property of the player's alliance, which requires this rank.
template<int rank> json::object ChangeAlliance(Server &server, const char *key, Node value) {
    json::value *alliance = FindAlliance(server, Own(server, "allianceId"));
    if (!alliance || Own(server, "allianceRank") < rank) return Refusal("Not allowed");
    alliance->as_object()[key] = *value;
    return Success();
}
json::object SetStatus(Server &server, Node body) { return ChangeAlliance<officer>(server, "status", body["status"]); }
json::object SetDescription(Server &server, Node body) {
    return ChangeAlliance<officer>(server, "description", body["description"]);
}
json::object SetCountry(Server &server, Node body) {
    json::object reply = ChangeAlliance<leader>(server, "countryCode", body["code"]);
    if (reply.at("code") != 200) return reply;
    server.world.user["allianceCountryCode"] = *body["code"];
    PushUser(server);
    return reply;
}

json::object GetInvites(Server &server, Node) { return Success({{"invites", server.world.alliance["invites"]}}); }
json::object GetApplications(Server &server, Node) {
    return Success({{"applications", server.world.alliance["applications"]}});
}

// For a player whose city is in the generated part of the map.
json::object MakeInvitation(Server &server, int id) {
    json::object invitation{
        {"id", id}, {"alliance_member_name", server.world.user["name"]}, {"expireAt", ServerTime(86400)}};
    for (auto &[number, cell] : server.world.cells)
        if (json::value *castle = cell.contains("castles") ? Find(cell["castles"], id) : nullptr) {
            const GridPosition place{ToInt32(Node(*castle)["x"]), ToInt32(Node(*castle)["y"])};
            invitation["name"] = *Node(*castle)["name"];
            invitation["power"] = *Node(*castle)["power"];
            invitation["troopsDestroyed"] = *Node(*castle)["kills"];
            invitation["coordinates"] = KingdomsHandler::GetGridPositionAsInt(place);
        }
    return invitation;
}

// The alliance's actions "invite", "accept", "reject" and "cancel".
json::object ActAsAlliance(Server &server, Node body) {
    json::value *alliance = FindAlliance(server, Own(server, "allianceId"));
    if (!alliance || Own(server, "allianceRank") < officer) return Refusal("Not allowed");
    const std::string action = ToUtf8(body["action"]);
    const int id = ToInt32(body["userId"]);
    json::value &invites = server.world.alliance["invites"], &applications = server.world.alliance["applications"];
    if (action == "invite") {
        if (json::value *known = Find(invites, id))
            known->as_object()["expireAt"] = ServerTime(86400);
        else if (invites.as_array().size() >= mostRecruits)
            return Refusal("invite fail due to alliance invitation list is already full");
        else
            invites.as_array().push_back(MakeInvitation(server, id));
        return Success();
    }
    json::value &list = action == "cancel" ? invites : applications;
    json::value *recruit = Find(list, id);
    if (!recruit) return Refusal("There is no such player");
    if (action == "accept") {
        json::object member = server.world.alliance["members"].as_array().back().as_object();
        json::object city = CityOfRecruit(server.world, *recruit);
        const GridPosition home = PlaceOf(json::value(city));
        for (const char *key : {"id", "name", "power", "kills", "side", "avatarId", "countryCode"})
            member[key] = city[key];
        const json::object shown = DisplayedPlace(home);
        member["displayedX"] = shown.at("x"), member["displayedY"] = shown.at("y"), member["realK"] = shown.at("k");
        member["rank"] = 1;
        member["allianceId"] = city["allianceId"] = IdOf(*alliance);
        member["allianceAcronym"] = city["allianceAcronym"] = *Node(*alliance)["acronym"];
        member["allianceName"] = city["allianceName"] = *Node(*alliance)["name"];
        for (const char *key : {"isGone", "titles"}) member.erase(key);
        RemoveObject(server, "castles", home);
        AddObject(server, "castle", city);
        Roster(server, *alliance).as_array().push_back(std::move(member));
    }
    list.as_array().erase(recruit);
    if (action != "cancel") server.Push("onApplicationRefresh", {{"isRemoved", true}, {"playerId", id}});
    return Success();
}

} // namespace

json::array ApplicationsFor(Server &server) {
    const bool isOfficer = Own(server, "allianceId") && Own(server, "allianceRank") >= officer;
    return isOfficer ? server.world.alliance["applications"].as_array() : json::array();
}

static const Routes routes = {
    {"city.cityHandler.getAlliance", GetAlliance},
    {"city.cityHandler.getAlliances", GetAlliances},
    {"city.allianceHandler.getByName", GetByName},
    {"city.allianceHandler.getAllianceDetails", GetAllianceDetails},
    {"city.cityHandler.getAllianceMembers", GetMembers},
    {"city.cityHandler.getAllianceMemberInfo", GetMemberInfo},
    {"city.allianceHandler.join", Join},
    {"city.allianceHandler.leave", LeaveAlliance},
    {"city.allianceHandler.checkName", CheckName},
    {"city.allianceHandler.checkAcronym", CheckAcronym},
    {"city.allianceHandler.createAlliance", Create},
    {"city.allianceHandler.playerManagement", ActAsPlayer},
    {"city.allianceHandler.kick", Kick},
    {"city.allianceHandler.setUserRank", SetUserRank},
    {"city.allianceHandler.setStatus", SetStatus},
    {"city.allianceHandler.updateDescription", SetDescription},
    {"city.allianceHandler.setCountryCode", SetCountry},
    {"city.allianceHandler.invites", GetInvites},
    {"city.allianceHandler.applications", GetApplications},
    {"city.allianceHandler.allianceManagement", ActAsAlliance},
};

} // namespace practice
