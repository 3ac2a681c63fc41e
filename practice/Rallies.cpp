#include "practice/Rallies.h"
#include "city/BuildingsTypes.h"
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/Fights.h"
#include "practice/Jobs.h"
#include "practice/Mailbox.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "research/ResearchTypes.h"
#include "state/Kingdoms.h"

namespace practice {

using namespace ConvertJson;
using March::Type;

namespace {

constexpr int marching = 255;      // value of "waitingFor" during the march
constexpr int shortestMinutes = 5; // until the departure; the alliance's research shortens only this choice

GridPosition PlaceOfLeader(Node rally) { return PlaceOfDisplayed(rally["owner"]["coordinates"]); }

// The target at a place, in the format of rallies; empty if rallies can't attack it.
json::object Describe(Server &server, GridPosition place) {
    const Target found = TargetAt(server, place);
    const std::string_view kind = found.kind ? found.kind : "";
    json::object target;
    if (kind == "Player")
        target = *found.object;
    else if (kind == "Fort")
        target = {{"ownType", found.object->at("type")}, {"level", found.object->at("level")}};
    else if (kind == "Wonder")
        target = {{"ownType", found.object->at("type")}, {"id", KingdomsHandler::GetGridPositionAsInt(place)}};
    else
        return {};
    target["type"] = kind;
    target["coordinates3D"] = DisplayedPlace(place);
    return target;
}

json::object *RallyOf(Server &server, int leader) {
    const auto rally = server.world.rallies.find(leader);
    return rally == server.world.rallies.end() ? nullptr : &rally->second;
}

json::object *RallyAt(Server &server, GridPosition city) {
    for (auto &[leader, rally] : server.world.rallies)
        if (PlaceOfLeader(json::value(rally)) == city) return &rally;
    return nullptr;
}

int PlayerId(const Server &server) { return ToInt32(Node(server.world.user.if_contains("id"))); }

std::string JobOf(int leader) { return "rally " + std::to_string(leader); }

void PushRallyMember(Server &server, const json::object &rally, json::object member, bool isRemoved = false) {
    json::object news{{"rallyId", *Node(rally.at("owner"))["id"]}, {"member", std::move(member)}};
    if (isRemoved) news["isRemoved"] = true;
    server.Push("onRefreshRallyMember", std::move(news));
}

json::object MakeMember(const json::object &player, GridPosition city, Node troops, int commander) {
    json::object member{{"player", player}, {"troops", *troops}, {"commander", {{"_id", commander}}}};
    member["player"].as_object()["x"] = city.x;
    member["player"].as_object()["y"] = city.y;
    return member;
}

// The leader's troops (internal to this server) and the members'.
std::vector<json::value *> ContingentsOf(json::object &rally) {
    std::vector<json::value *> contingents{&rally["own"]};
    for (json::value &member : rally["members"].as_array()) contingents.push_back(&member);
    return contingents;
}

json::value *PlayersContingent(const Server &server, json::object &rally) {
    const std::vector<json::value *> contingents = ContingentsOf(rally);
    const auto own = std::ranges::find_if(
        contingents, [&server](Node contingent) { return ToInt32(contingent["player"]["id"]) == PlayerId(server); });
    return own == contingents.end() ? nullptr : *own;
}

// A member on the way has a "march"; their troops count on arrival.
void AddMember(Server &server, json::object &rally, json::object member, int march, int seconds) {
    member["march"] = {{"id", march},
                       {"type", static_cast<int>(Type::RallyJoin)},
                       {"time_left", seconds},
                       {"real_time", seconds},
                       {"endsAt", FrameLoop::Now() + seconds},
                       {"targetCoordinates", PlaceToJson(PlaceOfLeader(json::value(rally)))}};
    PushRallyMember(server, rally, member);
    rally["members"].as_array().push_back(std::move(member));
}

json::value *MemberOnTheWay(json::object &rally, int march) {
    for (json::value &member : rally["members"].as_array())
        if (const Node coming = Node(member)["march"]; coming && ToInt32(coming["id"]) == march) return &member;
    return nullptr;
}

// Ends the rally. The player's troops go home with their loot.
void EndRally(Server &server, int leader, GridPosition from, const Fighters &victors = {}) {
    auto ended = server.world.rallies.extract(leader);
    if (!ended) return;
    server.jobs.erase(JobOf(leader));
    server.Push("onRefreshRally", {{"cancelled", true}, {"owner", {{"id", leader}}}});
    const Node contingent = PlayersContingent(server, ended.mapped());
    if (!contingent) return;
    if (const json::value *march = ended.mapped().if_contains("army"))
        server.Push("onRefreshMarch", {{"id", march->at("id")}, {"type", march->at("type")}, {"time_left", 0}});
    if (const Node march = contingent["march"]) { // still on the way to the rally
        RecallMarch(server, ToInt32(march["id"]));
        return;
    }
    const int commander = ToInt32(contingent["commander"]["_id"]);
    if (from == Home(server)) return ReturnTroops(server, contingent["troops"], commander);
    Army army;
    army.march = {{"troops", *contingent["troops"]}, {"commanderId", commander}};
    for (const Fighter &victor : victors)
        if (ToInt32(Node(victor.player.if_contains("id"))) == PlayerId(server))
            army.items = victor.items, army.resources = victor.resources;
    SendArmy(server, Type::ReturningAttack, from, Home(server), 0, std::move(army));
}

void Arrive(Server &server, int leader, GridPosition place) {
    json::object *rally = RallyOf(server, leader);
    if (!rally) return;
    Fighters fighters;
    for (json::value *contingent : ContingentsOf(*rally)) {
        const Node player = Node(contingent)["player"];
        fighters.push_back(FighterOf(server, player->as_object(), PlaceOf(player), contingent->as_object(),
                                     ToInt32(Node(contingent)["commander"]["_id"])));
    }
    if (PlayersContingent(server, *rally)) Fight(server, "rally", fighters, place);
    EndRally(server, leader, place, fighters);
}

// Starts the march, or waits for members who are late.
void Depart(Server &server, int leader) {
    json::object *rally = RallyOf(server, leader);
    if (!rally) return;
    if (const auto late = std::ranges::count_if((*rally)["members"].as_array(),
                                                [](Node member) { return static_cast<bool>(member["march"]); })) {
        (*rally)["waitingFor"] = late;
        return server.Push("onRefreshRally", *rally);
    }
    const json::value known = *rally;
    const GridPosition from = PlaceOfLeader(known), to = PlaceOfDisplayed(Node(known)["target"]["coordinates3D"]);
    const json::object march = MakeMarch(server, Type::Rally, (*rally)["owner"], from, to);
    const int seconds = ToInt32(march.at("real_time"));
    (*rally)["waitingFor"] = marching;
    (*rally)["march"] = {{"finishAtDate", ServerTime(seconds)}};
    server.Push("onRefreshRally", *rally);
    ShowOnMap(server, march);
    if (PlayersContingent(server, *rally)) {
        (*rally)["army"] = march; // server-internal
        server.Push("onRefreshMarch", march);
    }
    server.Schedule(JobOf(leader), seconds, [&server, leader, to] { Arrive(server, leader, to); });
}

void MembersChanged(Server &server, int leader, const json::object &rally) {
    const int waitingFor = ToInt32(rally.at("waitingFor"));
    if (waitingFor == 0 || waitingFor == marching) return server.Push("onRefreshRally", rally);
    Depart(server, leader);
}

void MemberArrived(Server &server, int leader, int id) {
    json::object *rally = RallyOf(server, leader);
    if (!rally) return;
    for (json::value &member : (*rally)["members"].as_array()) {
        if (ToInt32(Node(member)["player"]["id"]) != id || !member.as_object().erase("march")) continue;
        (*rally)["troopsRallied"] = ToInt32((*rally)["troopsRallied"]) + SizeOf(Node(member)["troops"]);
        PushRallyMember(server, *rally, member.as_object());
    }
    MembersChanged(server, leader, *rally);
}

bool RemoveMember(Server &server, int leader, int id) {
    json::object *rally = RallyOf(server, leader);
    if (!rally) return false;
    json::array &members = (*rally)["members"].as_array();
    const auto known = std::ranges::find(members, id, [](Node member) { return ToInt32(member["player"]["id"]); });
    if (known == members.end()) return false;
    const json::object member = known->as_object();
    if (!member.contains("march"))
        (*rally)["troopsRallied"] = ToInt32((*rally)["troopsRallied"]) - SizeOf(member.at("troops"));
    members.erase(known);
    PushRallyMember(server, *rally, member, true);
    MembersChanged(server, leader, *rally);
    return true;
}

json::object &AddRally(Server &server, const json::object &owner, GridPosition city, json::object target, int minutes,
                       int capacity, Node troops, int commander) {
    const int leader = ToInt32(owner.at("id")), own = leader == PlayerId(server) ? commander : 0;
    const double saved = minutes == shortestMinutes ? BonusOf(server, SentBonuses::FasterRallyPreparation, own) : 0;
    const int seconds = minutes * 60 - static_cast<int>(saved);
    json::object details = owner;
    details["coordinates"] = DisplayedPlace(city);
    json::object &rally = server.world.rallies[leader];
    rally = {{"troopsRallied", SizeOf(troops)},
             {"troopsCapacity", std::max(capacity, SizeOf(troops))},
             {"minutes", minutes},
             {"waitingFor", 0},
             {"startAt", ServerTime(seconds)},
             {"commander", CommanderSummary(server, commander)},
             {"owner", std::move(details)},
             {"own", MakeMember(owner, city, troops, commander)},
             {"target", std::move(target)},
             {"members", json::array()}};
    server.Schedule(JobOf(leader), seconds, [&server, leader] { Depart(server, leader); });
    return rally;
}

bool HasRoom(const json::object &rally, int troops) {
    return ToInt32(rally.at("troopsRallied")) + troops <= ToInt32(rally.at("troopsCapacity"));
}

// An ally joins the player's rally if there is room.
void SendAlly(Server &server, int leader) {
    server.Schedule("ally of " + JobOf(leader), 15, [&server, leader] {
        json::object *rally = RallyOf(server, leader);
        const json::value troops{{"1", {{"1", 800}, {"2", 300}}}};
        if (!rally || !HasRoom(*rally, SizeOf(troops))) return;
        const json::object ally = AllianceMember(server, 1);
        AddMember(server, *rally, MakeMember(ally, CityOf(json::value(ally)), troops, 2), ++server.world.marches, 30);
        const int id = ToInt32(ally.at("id"));
        server.Schedule("ally of " + JobOf(leader), 30, [&server, leader, id] { MemberArrived(server, leader, id); });
    });
}

std::int64_t StaminaForFort(Server &server, const json::object &fort) {
    const Node levels = Node(server.world.configuration["newForts"])[ToUtf8(fort.at("ownType"))]["levels"];
    return ToInt64(levels[ToUtf8(fort.at("level"))]["staminaCost"]);
}
bool PayForFort(Server &server, const json::object &fort) { return AddStamina(server, -StaminaForFort(server, fort)); }

// How many troops fit into a rally that the player leads.
int RallyCapacity(const Server &server, std::string_view target, int commander) {
    const auto researched = [&server](int type) {
        const std::string research = std::to_string(type);
        const Node level = Node(server.world.events.if_contains("onRefreshResearches"))[research],
                   levels = Node(server.world.configuration.if_contains("researches"))[research];
        return ToInt32(levels[ToUtf8(level)]["totalBenefits"]);
    };
    return ToInt32(HighestLevel(server, BuildingsTypes::HALL_OF_WAR)["totalRallyCapacity"])
           + researched(ResearchTypes::Combat_AttackRallyCapacity)
           + (target == "Wonder" ? researched(ResearchTypes::Combat_WonderRallyCapacity) : 0)
           + static_cast<int>(BonusOf(server, SentBonuses::AttackRallyCapacity, commander)); // the alliance's research
}

json::object StartRally(Server &server, Node body) {
    const int leader = PlayerId(server), minutes = ToInt32(body["minutes"]), commander = ToInt32(body["useCommander"]);
    const GridPosition place{ToInt32(body["x"]), ToInt32(body["y"])};
    json::object target = Describe(server, place);
    if (target.empty() || minutes < 1 || SizeOf(body["troops"]) < 1) return Failure("There is nothing to attack.");
    if (RallyOf(server, leader)) return Failure("You can only lead one rally at a time.");
    const bool isFort = ToUtf8(target["type"]) == "Fort";
    if (isFort && !PayForFort(server, target)) return Failure("You don't have enough stamina.");
    if (const char *reason = DeployTroops(server, body["troops"], commander); *reason) return Failure(reason);
    if (!isFort) StartWarFrenzy(server);
    const int capacity = RallyCapacity(server, ToUtf8(target["type"]), commander);
    json::object &rally = AddRally(server, server.world.user, Home(server), std::move(target), minutes, capacity,
                                   body["troops"], commander);
    rally["recommendedTroops"] = ToInt32(body["recommendedTroops"]);
    server.Push("onRefreshRally", rally);
    SendAlly(server, leader);
    return Success();
}

json::object CancelRally(Server &server, Node) {
    const json::object *rally = RallyOf(server, PlayerId(server));
    if (!rally || ToInt32(rally->at("waitingFor")) == marching)
        return Failure("This rally can no longer be cancelled.");
    const json::object target = rally->at("target").as_object();
    EndRally(server, PlayerId(server), Home(server));
    if (ToUtf8(target.at("type")) == "Fort") {
        const std::int64_t stamina = StaminaForFort(server, target);
        AddStamina(server, stamina);
        DeliverReport(server, "staminaRefund", {{"reason", "cancel"}, {"amount", stamina}});
    }
    return Success();
}

json::object ReleaseRallyMember(Server &server, Node body) {
    return RemoveMember(server, PlayerId(server), ToInt32(body["fromUserId"]))
               ? Success()
               : Failure("You don't have these troops.");
}

} // namespace

void StartAllysRally(Server &server) {
    constexpr int capacity = 20000;
    const json::object ally = AllianceMember(server, 1), other = AllianceMember(server, 3);
    if (RallyOf(server, ToInt32(ally.at("id")))) return;
    const json::value led{{"2", {{"1", 2600}, {"3", 1600}}}}, joined{{"2", {{"1", 500}, {"3", 250}}}};
    json::object target = Describe(server, PlaceOf(json::value(Enemy(server))));
    json::object &rally = AddRally(server, ally, CityOf(json::value(ally)), std::move(target), 5, capacity, led, 2);
    rally["members"].as_array().push_back(MakeMember(other, CityOf(json::value(other)), joined, 4));
    rally["troopsRallied"] = SizeOf(led) + SizeOf(joined);
    server.Push("onRefreshRally", rally);
}

bool IsFortRally(Server &server, GridPosition leader) {
    const json::object *rally = RallyAt(server, leader);
    return rally && ToUtf8(rally->at("target").at("type")) == "Fort";
}

const char *PayToJoinRally(Server &server, GridPosition leader, int troops) {
    json::object *rally = RallyAt(server, leader);
    if (!rally || ToInt32((*rally)["waitingFor"]) == marching) return "The rally is over.";
    if (PlayersContingent(server, *rally)) return "ER_DUP_ENTRY";
    if (!HasRoom(*rally, troops)) return "March size is bigger than troops capacity";
    const bool isPaid = !IsFortRally(server, leader) || PayForFort(server, (*rally)["target"].as_object());
    return isPaid ? "" : "You don't have enough stamina.";
}

void JoinRally(Server &server, GridPosition leader, Node troops, int commander, int seconds) {
    if (json::object *rally = RallyAt(server, leader))
        AddMember(server, *rally, MakeMember(server.world.user, Home(server), troops, commander),
                  server.world.marches + 1, seconds); // the id that this march gets when it starts
}

void ArriveAtRally(Server &server, GridPosition leader) {
    if (const json::object *rally = RallyAt(server, leader))
        MemberArrived(server, ToInt32(Node(rally->at("owner"))["id"]), PlayerId(server));
}

void UpdateRallyArrival(Server &server, int march, int seconds) {
    for (auto &[leader, rally] : server.world.rallies)
        if (json::value *member = MemberOnTheWay(rally, march)) {
            json::object &known = member->as_object()["march"].as_object();
            known["time_left"] = seconds;
            known["endsAt"] = FrameLoop::Now() + seconds;
            PushRallyMember(server, rally, member->as_object());
        }
}

bool SpeedUpAlly(Server &server, int march, double part) {
    json::object *rally = RallyOf(server, PlayerId(server));
    if (!rally || !MemberOnTheWay(*rally, march)) return false;
    UpdateRallyArrival(server, march, SpeedUpJob(server, "ally of " + JobOf(PlayerId(server)), part));
    return true;
}

void LeaveRally(Server &server, GridPosition leader) {
    if (const json::object *rally = RallyAt(server, leader))
        RemoveMember(server, ToInt32(Node(rally->at("owner"))["id"]), PlayerId(server));
}

bool RecallAlly(Server &server, int march) {
    json::object *rally = RallyOf(server, PlayerId(server));
    const Node member = rally ? MemberOnTheWay(*rally, march) : nullptr;
    return member && RemoveMember(server, PlayerId(server), ToInt32(member["player"]["id"]));
}

void EndRallies(Server &server, int ally) {
    if (ally) RemoveMember(server, PlayerId(server), ally);
    for (auto next = server.world.rallies.begin(); next != server.world.rallies.end();) {
        const auto &[leader, rally] = *next++;
        if (ally && ally != leader) continue;
        const json::value known = rally;
        EndRally(server, leader,
                 ToInt32(rally.at("waitingFor")) == marching ? PlaceOfDisplayed(Node(known)["target"]["coordinates3D"])
                                                             : PlaceOfLeader(known));
    }
}

void MoveRally(Server &server) {
    json::object *rally = RallyOf(server, PlayerId(server));
    if (!rally) return;
    (*rally)["owner"].as_object()["coordinates"] = DisplayedPlace(Home(server));
    server.Push("onRefreshRally", *rally);
}

void UpdateRallies(Server &server) {
    json::array rallies;
    for (const auto &[leader, rally] : server.world.rallies) {
        rallies.push_back(rally);
        for (json::value &member : rallies.back().at("members").as_array())
            if (json::value *march = member.as_object().if_contains("march")) *march = WithTimeLeft(march->as_object());
        if (const json::value *army = rally.if_contains("army"))
            server.world.player["activeMarches"].as_array().push_back(WithTimeLeft(army->as_object()));
    }
    server.world.player["rallies"] = std::move(rallies);
}

static const Routes routes = {
    {"city.cityHandler.startRally", StartRally},
    {"city.cityHandler.cancelRally", CancelRally},
    {"city.cityHandler.releaseRallyMember", ReleaseRallyMember},
};

} // namespace practice
