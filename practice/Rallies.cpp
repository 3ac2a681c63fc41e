#include "practice/Rallies.h"
#include "city/BuildingsTypes.h"
#include "practice/Armies.h"
#include "practice/Belongings.h"
#include "practice/Construction.h"
#include "practice/FightReports.h"
#include "practice/Quests.h"
#include "practice/Routes.h"
#include "practice/Server.h"
#include "state/Kingdoms.h"

namespace practice {

using namespace ConvertJson;
using March::Type;

namespace {

// Where players see it, with its kingdom.
json::object Shown(QPoint place) {
    const QPointF shown = Game::m_Kingdoms.GetKingdomDisplayGridPosition(place);
    return {{"x", shown.x()}, {"y", shown.y()}, {"k", Game::m_Kingdoms.GetRealKingdomId(place)}};
}

QPoint CityOf(Node rally) {
    const Node place = rally["owner"]["coordinates"];
    return Game::m_Kingdoms
        .GetGridPositionFromRealKingdom(ToInt32(place["x"]), ToInt32(place["y"]), ToInt32(place["k"]))
        .toPoint();
}
QPoint TargetOf(Node rally) {
    const Node place = rally["target"]["coordinates3D"];
    return Game::m_Kingdoms
        .GetGridPositionFromRealKingdom(ToInt32(place["x"]), ToInt32(place["y"]), ToInt32(place["k"]))
        .toPoint();
}

// What stands there, as rallies name it; empty for what none can attack.
json::object Target(Server &server, QPoint place) {
    json::object target;
    if (const json::value *castle = ObjectAt(server, "castles", place)) {
        target = castle->as_object();
        target["type"] = "Player";
    } else if (const json::value *fort = ObjectAt(server, "forts", place)) {
        target = {{"type", "Fort"}, {"ownType", *Node(*fort)["type"]}, {"level", *Node(*fort)["level"]}};
    } else if (const json::value *wonder = ObjectAt(server, "wonders", place)) {
        target = {{"type", "Wonder"},
                  {"ownType", *Node(*wonder)["type"]},
                  {"id", KingdomsHandler::GetGridPositionAsInt(place)}};
    } else {
        return {};
    }
    target["coordinates3D"] = Shown(place);
    return target;
}

json::object *RallyOf(Server &server, int leader) {
    const auto rally = server.world.rallies.find(leader);
    return rally == server.world.rallies.end() ? nullptr : &rally->second;
}

json::object *RallyAt(Server &server, QPoint city) {
    for (auto &[leader, rally] : server.world.rallies)
        if (CityOf(json::value(rally)) == city) return &rally;
    return nullptr;
}

int PlayerId(const Server &server) { return ToInt32(Node(server.world.user.if_contains("id"))); }

// As many troops as the leader's Hall of War says.
int RallyCapacity(const Server &server, int leader) {
    constexpr int ofAllies = 20000;
    return leader == PlayerId(server) ? ToInt32(HighestLevel(server, BuildingsTypes::HALL_OF_WAR)["totalRallyCapacity"])
                                      : ofAllies;
}

std::string JobOf(int leader) { return "rally " + std::to_string(leader); }

void TellMember(Server &server, const json::object &rally, json::object member, bool isRemoved = false) {
    json::object news{{"rallyId", *Node(rally.at("owner"))["id"]}, {"member", std::move(member)}};
    if (isRemoved) news["isRemoved"] = true;
    TellRefresh(server, "onRefreshRallyMember", std::move(news));
}

json::object MakeMember(Node player, QPoint city, Node troops, int commander) {
    return {{"player", {{"id", *player["id"]}, {"name", *player["name"]}, {"x", city.x()}, {"y", city.y()}}},
            {"troops", *troops},
            {"commander", {{"_id", commander}}}};
}

// Those on the way are shown with their march.
void AddMember(Server &server, json::object &rally, json::object member, int seconds) {
    json::object coming = member;
    coming["march"] = {{"id", server.world.marches + 1},
                       {"type", static_cast<int>(Type::RallyJoin)},
                       {"time_left", seconds},
                       {"real_time", seconds},
                       {"targetCoordinates", PlaceAs(CityOf(json::value(rally)))}};
    rally["members"].as_array().push_back(std::move(member));
    TellMember(server, rally, std::move(coming));
}

void Arrived(Server &server, int leader, int member) {
    json::object *rally = RallyOf(server, leader);
    if (!rally) return;
    for (const json::value &known : (*rally)["members"].as_array()) {
        if (ToInt32(Node(known)["player"]["id"]) != member) continue;
        (*rally)["troopsRallied"] = ToInt32((*rally)["troopsRallied"]) + SizeOf(Node(known)["troops"]);
        TellMember(server, *rally, known.as_object());
    }
    TellRefresh(server, "onRefreshRally", *rally);
}

// The player's troops, when there are some in it.
Node PlayersPart(Server &server, Node rally) {
    if (ToInt32(rally["owner"]["id"]) == PlayerId(server)) return rally["own"];
    for (const json::value &member : rally["members"].Elements())
        if (ToInt32(Node(member)["player"]["id"]) == PlayerId(server)) return member;
    return {};
}

void End(Server &server, int leader, QPoint from, bool isWon) {
    const auto ended = server.world.rallies.extract(leader);
    if (!ended) return;
    const json::value rally = ended.mapped();
    server.jobs.erase(JobOf(leader));
    TellRefresh(server, "onRefreshRally", {{"cancelled", true}, {"owner", {{"id", leader}}}});
    const Node part = PlayersPart(server, rally);
    if (!part) return;
    if (const Node march = Node(rally)["army"])
        TellRefresh(server, "onRefreshMarch", {{"id", *march["id"]}, {"type", *march["type"]}, {"time_left", 0}});
    const int commander = ToInt32(part["commander"]["_id"]);
    if (from == Home(server)) return ComeHome(server, part["troops"], commander);
    Army army;
    army.march = {{"troops", *part["troops"]}, {"commanderId", commander}};
    if (isWon) army.items["101"] = 5;
    SendArmy(server, Type::ReturningAttack, from, Home(server), 0, std::move(army));
}

Fighter MemberAs(Server &server, Node member) {
    const int commander = ToInt32(member["commander"]["_id"]);
    if (ToInt32(member["player"]["id"]) == PlayerId(server)) return PlayerAs(server, member["troops"], commander);
    Fighter ally{member["player"]->as_object(), PlaceOf(member["player"])};
    ally.sent.UpdateFromJson(member["troops"]);
    return ally;
}

Fighter LeaderAs(Server &server, Node rally) {
    if (const Node own = rally["own"]) return PlayerAs(server, own["troops"], ToInt32(own["commander"]["_id"]));
    Fighter leader{rally["owner"]->as_object(), CityOf(rally)};
    leader.sent.AddTroop(2, 1, 2600);
    leader.sent.AddTroop(2, 3, 1600);
    leader.commander = {{"id", *rally["commander"]["id"]}, {"level", *rally["commander"]["level"]}};
    return leader;
}

// The player's troops are among them. Forts always fall.
bool Storm(Server &server, json::object &rally, QPoint place) {
    Fighters attackers{LeaderAs(server, json::value(rally))};
    for (const json::value &member : rally["members"].as_array()) attackers.push_back(MemberAs(server, member));
    std::optional<Defence> found = DefenceAt(server, place);
    Fighters defenders;
    if (found) defenders.push_back(std::move(found->troops));
    const bool isWon = !found || Fight(server, attackers, defenders);
    if (isWon)
        for (Fighter &attacker : attackers) attacker.items["101"] = 5;

    const bool isLeader = rally.contains("own");
    for (std::size_t i = 0; i < attackers.size(); ++i) {
        if (ToInt32(Node(attackers[i].player.if_contains("id"))) != PlayerId(server)) continue;
        json::value &part = isLeader ? rally["own"] : rally["members"].as_array().at(i - 1);
        part.as_object()["troops"] = attackers[i].Left().ToJson();
        Suffer(server, attackers[i], "attacker", isWon);
    }
    if (const json::value target = rally["target"]; ToUtf8(Node(target)["type"]) == "Fort") {
        Count(server, {"destroy", "monsterFort", 1, ToInt32(Node(target)["level"])});
        ReportFort(server, place, target, true, attackers);
    } else if (found) {
        ReportBattle(server, "rally", found->target, place, isWon ? "attacker" : "defender", attackers, defenders, {});
    }
    return isWon;
}

void Depart(Server &server, int leader) {
    json::object *rally = RallyOf(server, leader);
    if (!rally) return;
    const QPoint from = CityOf(json::value(*rally)), to = TargetOf(json::value(*rally));
    const json::object march = MakeMarch(server, Type::Rally, (*rally)["owner"], from, to);
    const int seconds = ToInt32(march.at("real_time"));
    (*rally)["waitingFor"] = 255;
    (*rally)["march"] = {{"finishAtDate", ServerTime(seconds)}};
    TellRefresh(server, "onRefreshRally", *rally);
    ShowOnMap(server, march);
    if (PlayersPart(server, json::value(*rally))) {
        (*rally)["army"] = march; // ours alone
        TellRefresh(server, "onRefreshMarch", march);
    }
    server.Start(JobOf(leader), seconds, [&server, leader, to] {
        json::object *known = RallyOf(server, leader);
        const bool isWon = known && PlayersPart(server, json::value(*known)) && Storm(server, *known, to);
        End(server, leader, to, isWon);
    });
}

json::object &Prepare(Server &server, Node owner, QPoint city, json::object target, int minutes, int troops,
                      int commander) {
    const int leader = ToInt32(owner["id"]);
    json::object details = owner->as_object();
    details["coordinates"] = Shown(city);
    json::object &rally = server.world.rallies[leader];
    rally = {{"troopsRallied", troops},
             {"troopsCapacity", RallyCapacity(server, leader)},
             {"minutes", minutes},
             {"waitingFor", 0},
             {"startAt", ServerTime(minutes * 60)},
             {"commander", LeaderOf(server, commander)},
             {"owner", std::move(details)},
             {"target", std::move(target)},
             {"members", json::array()}};
    server.Start(JobOf(leader), minutes * 60, [&server, leader] { Depart(server, leader); });
    return rally;
}

QPoint CityOfMember(Node member) {
    return Game::m_Kingdoms
        .GetGridPositionFromRealKingdom(ToInt32(member["displayedX"]), ToInt32(member["displayedY"]),
                                        ToInt32(member["realK"]))
        .toPoint();
}

// Somebody always comes to the player's rally.
void SendAlly(Server &server, int leader) {
    server.Start("ally of " + JobOf(leader), 15, [&server, leader] {
        json::object *rally = RallyOf(server, leader);
        if (!rally) return;
        const json::value ally = Member(server, 1);
        const json::value troops{{"1", {{"1", 800}, {"2", 300}}}};
        AddMember(server, *rally, MakeMember(ally, CityOfMember(ally), troops, 2), 30);
        const int id = ToInt32(Node(ally)["id"]);
        server.Start("ally of " + JobOf(leader), 30, [&server, leader, id] { Arrived(server, leader, id); });
    });
}

json::object StartRally(Server &server, Node body) {
    const int leader = PlayerId(server), minutes = ToInt32(body["minutes"]), commander = ToInt32(body["useCommander"]);
    const QPoint place(ToInt32(body["x"]), ToInt32(body["y"]));
    json::object target = Target(server, place);
    if (target.empty() || minutes < 1 || SizeOf(body["troops"]) < 1) return Failure("There is nothing to attack.");
    if (RallyOf(server, leader)) return Failure("There can only be one rally.");
    if (const json::value *level = target.if_contains("level"); level && ToUtf8(target["type"]) == "Fort") {
        const Node fort = Node(server.world.configuration["newForts"])[ToUtf8(target["ownType"])]["levels"];
        if (!AddStamina(server, -ToInt64(fort[ToUtf8(*level)]["staminaCost"])))
            return Failure("There is not enough stamina.");
    }
    if (const char *reason = Leave(server, body["troops"], commander); *reason) return Failure(reason);
    json::object &rally = Prepare(server, json::value(server.world.user), Home(server), std::move(target), minutes,
                                  SizeOf(body["troops"]), commander);
    rally["recommendedTroops"] = ToInt32(body["recommendedTroops"]);
    rally["own"] = {{"troops", *body["troops"]}, {"commander", {{"_id", commander}}}}; // ours alone
    TellRefresh(server, "onRefreshRally", rally);
    SendAlly(server, leader);
    return Success();
}

json::object CancelRally(Server &server, Node) {
    const json::object *rally = RallyOf(server, PlayerId(server));
    if (!rally || ToInt32(rally->at("waitingFor")) == 255) return Failure("There is no rally to cancel.");
    End(server, PlayerId(server), Home(server), false);
    return Success();
}

json::object ReleaseRallyMember(Server &server, Node body) {
    json::object *rally = RallyOf(server, PlayerId(server));
    if (!rally) return Failure("There is no such rally.");
    json::array &members = (*rally)["members"].as_array();
    for (auto it = members.begin(); it != members.end(); ++it) {
        if (ToInt32(Node(*it)["player"]["id"]) != ToInt32(body["fromUserId"])) continue;
        const json::object member = it->as_object();
        (*rally)["troopsRallied"] = ToInt32((*rally)["troopsRallied"]) - SizeOf(member.at("troops"));
        members.erase(it);
        TellMember(server, *rally, member, true);
        TellRefresh(server, "onRefreshRally", *rally);
        return Success();
    }
    return Failure("There are no such troops.");
}

} // namespace

void CallToRally(Server &server) {
    const json::value ally = Member(server, 1);
    if (RallyOf(server, ToInt32(Node(ally)["id"]))) return;
    const QPoint place = Home(server) + QPoint(44, 12);
    json::object target = Target(server, place);
    if (target.empty())
        target = {{"type", "Player"},         {"id", 9001},    {"name", "Kim"}, {"allianceId", 22},
                  {"allianceAcronym", "RVN"}, {"avatarId", 5}, {"side", 2},     {"coordinates3D", Shown(place)}};
    json::object &rally = Prepare(server, ally, CityOfMember(ally), std::move(target), 5, 4200, 2);
    const json::value other = Member(server, 3);
    const json::value troops{{"2", {{"1", 500}, {"3", 250}}}};
    rally["members"].as_array().push_back(MakeMember(other, CityOfMember(other), troops, 4));
    TellRefresh(server, "onRefreshRally", rally);
}

const char *RefuseJoining(Server &server, QPoint leader, int troops) {
    json::object *rally = RallyAt(server, leader);
    if (!rally || ToInt32((*rally)["waitingFor"]) == 255) return "The rally is over.";
    if (PlayersPart(server, json::value(*rally))) return "ER_DUP_ENTRY";
    return ToInt32((*rally)["troopsRallied"]) + troops > ToInt32((*rally)["troopsCapacity"])
               ? "March size is bigger than troops capacity"
               : "";
}

void JoinRally(Server &server, QPoint leader, Node troops, int commander, int seconds) {
    if (json::object *rally = RallyAt(server, leader))
        AddMember(server, *rally, MakeMember(json::value(server.world.user), Home(server), troops, commander), seconds);
}

void ArriveAtRally(Server &server, QPoint leader) {
    if (const json::object *rally = RallyAt(server, leader))
        Arrived(server, ToInt32(Node(rally->at("owner"))["id"]), PlayerId(server));
}

void UpdateRallies(Server &server) {
    json::array rallies;
    for (const auto &[leader, rally] : server.world.rallies) {
        rallies.push_back(rally);
        const json::value *army = rally.if_contains("army");
        if (!army) continue;
        json::object march = army->as_object();
        march["time_left"] = server.jobs.at(JobOf(leader)).TimeLeft();
        server.world.player["activeMarches"].as_array().push_back(std::move(march));
    }
    server.world.player["rallies"] = std::move(rallies);
}

static const Routes routes = {
    {"city.cityHandler.startRally", StartRally},
    {"city.cityHandler.cancelRally", CancelRally},
    {"city.cityHandler.releaseRallyMember", ReleaseRallyMember},
};

} // namespace practice
